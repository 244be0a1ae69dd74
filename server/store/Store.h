#pragma once

#include "platform/base/Value.h"
#include "server/store/AccountTable.h"
#include "server/store/CommunityTable.h"
#include "server/store/Database.h"
#include "server/store/DuelTable.h"
#include "server/store/RaceTable.h"
#include "server/store/ScoreTable.h"

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace quenbrook::server {

// Accounts, players and the last replies to each of them. Keys are kept as hashes only.
class Store {
public:
    // Numbers that no device may have, since players of the game's own content do.
    using IsReserved = std::function<bool(int64_t player)>;

    // A damaged file is repaired first.
    explicit Store(
        const std::filesystem::path& folder, IsReserved isReserved = [](int64_t) { return false; });

    // False once another copy of the game has repaired the file: what is written here would be lost.
    bool isInPlace() const { return database.isInPlace(); }

    // What is written while the transaction lasts is kept together or not at all.
    Transaction begin() { return Transaction(database); }

    // An installation registers once and logs in with this pair from then on.
    struct Guest {
        std::string id;
        std::string key;
    };
    // With the first number from `lowest` on that is free.
    Guest registerGuest(int64_t lowest = 1);
    // The guest's number, under which he begins to play.
    std::optional<int64_t> findGuest(std::string_view guestId, std::string_view guestKey);
    // A device may hold keys that were lost here. None when somebody else has the id, or it is too high to
    // have been given out here.
    std::optional<int64_t> takeInGuest(std::string_view guestId, std::string_view guestKey);
    // What is committed outlives the program; after this it also outlives a power cut.
    void sync();

    // A session is one login. Its key stands in every request.
    std::string openSession(int64_t player);
    std::optional<int64_t> findSession(int64_t player, std::string_view key);

    // None for who has not played yet. A record that can't be read is set aside.
    Value loadPlayer(int64_t player);
    void savePlayer(int64_t player, const Bytes& record);
    void savePlayer(int64_t player, const Value& record);

    AccountTable& accounts() { return accountTable; }
    CommunityTable& communities() { return communityTable; }
    DuelTable& duels() { return duelTable; }
    RaceTable& races() { return raceTable; }
    ScoreTable& scores() { return scoreTable; }
    // Some who have played, by chance: rather those who come often.
    std::vector<int64_t> somePlayers(size_t most);

    // False for a purchase that was taken before, by whomever.
    bool takeOrder(std::string_view order);

    // A client that got no reply sends its request again, under the same number.
    std::optional<Bytes> findReply(int64_t session, int64_t number, std::string_view request);
    void keepReply(int64_t session, int64_t number, std::string_view request, const Bytes& reply);

private:
    const IsReserved isReserved;
    // Of the newcomers since the file was opened.
    int64_t lastNumber = 0;
    Database database;
    AccountTable accountTable;
    CommunityTable communityTable;
    DuelTable duelTable;
    RaceTable raceTable;
    ScoreTable scoreTable;
    Statement selectNumber;
    Statement insertPlayer;
    Statement selectGuest;
    Statement insertSession;
    Statement deleteOldSessions;
    Statement selectSession;
    Statement selectRecord;
    Statement updateRecord;
    Statement setRecordAside;
    Statement selectSome;
    Statement insertOrder;
    Statement selectReply;
    Statement insertReply;
    Statement deleteReplies;
};

}
