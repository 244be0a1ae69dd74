#pragma once

#include "platform/base/Value.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace quenbrook::server {

struct Call;

// A smaller number ranks higher.
enum Role { EXCLUDED = -1, NO_MEMBER = 0, LEADER, SECOND, ELDER, MEMBER };
// Who may come in.
enum class Entry { EVERYBODY = 1, BY_REQUEST, BY_INVITATION };

// A group of players. `data` is what clients get: {nm, dsc, img, lng, tp, lvl, lid, prt}, and a key for each
// player, such as "p:7" for a member's role. Whoever changes something saves it.
class Community {
public:
    // None for one that doesn't exist.
    static std::optional<Community> find(Call& call, int64_t id);
    static Value newRecord(const Value& data);
    // One of the game's own content, with its members.
    static Value madeUp(const Value& guild);

    Community(int64_t id, Value record);
    void save(Call& call) const;

    Value data() const { return record["data"]; }
    // What has been said and what happened, the oldest first.
    Value chat() const { return record["chat"]; }
    void setChat(const Value& lines) const { record.set("chat", lines); }
    // What other rules keep with it and clients don't see.
    Value notes() const { return record["notes"]; }
    Entry entry() const { return static_cast<Entry>(data()["tp"].toInt()); }

    // In the order of coming.
    std::vector<int64_t> members() const { return playersWith("p:"); }
    std::vector<int64_t> requesters() const { return playersWith("r:"); }
    int roleOf(int64_t player) const { return data()[key("p:", player)].toInt(); }
    int64_t leader() const;
    void setRole(int64_t player, int role) const;

    // After a refusal the player can't ask to join until then.
    int64_t lockedUntil(int64_t player, int64_t now) const;
    void lock(int64_t player, int64_t now) const;

    static std::string key(const char* prefix, int64_t player) { return prefix + std::to_string(player); }

    const int64_t id;

private:
    std::vector<int64_t> playersWith(std::string_view prefix) const;

    Value record;
};

}
