#pragma once

#include "platform/base/Value.h"
#include "server/store/Database.h"

#include <string_view>
#include <vector>

namespace quenbrook::server {

// Groups of players, one record each.
class CommunityTable {
public:
    static constexpr auto TABLE = R"(
        CREATE TABLE IF NOT EXISTS communities (
            id INTEGER PRIMARY KEY AUTOINCREMENT,
            name TEXT NOT NULL,
            record BLOB);
    )";

    explicit CommunityTable(Database& database);

    int64_t add();
    // With an id of its own, unless there is one already.
    void addIfMissing(int64_t id, std::string_view name, const Value& record);
    // None for one that doesn't exist.
    Value load(int64_t id);
    void save(int64_t id, std::string_view name, const Value& record);
    void remove(int64_t id);

    struct Entry {
        int64_t id;
        Value record;
    };
    // Whose names hold this text, whatever the case. All for an empty text; the newest come first.
    std::vector<Entry> find(std::string_view text, int64_t most);

private:
    Database& database;
    Statement insert;
    Statement insertMissing;
    Statement select;
    Statement update;
    Statement erase;
    Statement search;
};

}
