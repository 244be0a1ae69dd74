#pragma once

#include "platform/base/Value.h"
#include "server/store/Database.h"

#include <vector>

namespace quenbrook::server {

// What players did in their duels, for others to play against.
class DuelTable {
public:
    static constexpr auto TABLE = R"(
        CREATE TABLE IF NOT EXISTS duels (
            id INTEGER PRIMARY KEY AUTOINCREMENT,
            course INTEGER NOT NULL,
            player INTEGER NOT NULL,
            run BLOB NOT NULL);
    )";

    explicit DuelTable(Database& database);

    // The oldest ones of a course go.
    void add(int course, int64_t player, const Value& run);

    struct Run {
        int64_t player;
        Value run;
        int64_t id;
    };
    // Those of others.
    std::vector<Run> find(int course, int64_t exceptPlayer);
    void remove(int64_t id);

private:
    Statement insert;
    Statement eraseOld;
    Statement select;
    Statement erase;
};

}
