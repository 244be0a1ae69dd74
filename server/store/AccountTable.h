#pragma once

#include "server/store/Database.h"

#include <optional>
#include <string>
#include <string_view>

namespace quenbrook::server {

// The ways to a player besides the installation that he began on: accounts outside the game, codes typed on
// another device, and the installations that went over to him.
class AccountTable {
public:
    static constexpr auto TABLE = R"(
        CREATE TABLE IF NOT EXISTS moved_guests (
            guest INTEGER PRIMARY KEY,
            player INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS outside_accounts (
            network TEXT NOT NULL,
            uid TEXT NOT NULL,
            player INTEGER NOT NULL,
            PRIMARY KEY (network, uid)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS device_codes (
            player INTEGER PRIMARY KEY,
            code TEXT NOT NULL,
            end INTEGER NOT NULL);
    )";

    explicit AccountTable(Database& database);

    // A guest plays as himself until his installation goes over to another player.
    int64_t playerOf(int64_t guest);
    void moveGuest(int64_t guest, int64_t player);

    std::optional<int64_t> ownerOf(std::string_view network, std::string_view uid);
    // It leads to this player from now on.
    void link(std::string_view network, std::string_view uid, int64_t player);

    // In place of the player's earlier one. `end` in seconds.
    std::string newCode(int64_t player, int64_t end);
    std::optional<int64_t> playerOfCode(std::string_view typed, int64_t guest, int64_t now);
    // From now on the code is good for this guest only, who asks again when the answer was lost.
    void useCode(int64_t player, std::string_view typed, int64_t guest);

private:
    Statement selectPlayer;
    Statement insertMoved;
    Statement selectOwner;
    Statement insertAccount;
    Statement insertCode;
    Statement selectCode;
    Statement updateCode;
};

}
