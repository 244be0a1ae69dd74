#pragma once

#include "platform/base/Value.h"
#include "server/store/Database.h"

namespace quenbrook::server {

// The races of communities, one record each.
class RaceTable {
public:
    static constexpr auto TABLE = R"(
        CREATE TABLE IF NOT EXISTS races (
            id INTEGER PRIMARY KEY AUTOINCREMENT,
            week INTEGER NOT NULL,
            league INTEGER NOT NULL,
            record BLOB NOT NULL);
    )";

    explicit RaceTable(Database& database);

    // Those that nobody can remember go.
    int64_t add(int week, int league, const Value& record);
    // None for one that doesn't exist.
    Value load(int64_t id);
    void save(int64_t id, const Value& record);

    // 0 when there is none.
    int64_t newest(int week, int league);

private:
    Database& database;
    Statement insert;
    Statement eraseOld;
    Statement select;
    Statement update;
    Statement selectNewest;
};

}
