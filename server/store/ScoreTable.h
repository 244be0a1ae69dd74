#pragma once

#include "server/store/Database.h"

#include <vector>

namespace quenbrook::server {

// What players did in each week, a number for each board.
class ScoreTable {
public:
    static constexpr auto TABLE = R"(
        CREATE TABLE IF NOT EXISTS scores (
            week INTEGER NOT NULL,
            board INTEGER NOT NULL,
            player INTEGER NOT NULL,
            score INTEGER NOT NULL,
            time INTEGER NOT NULL,
            PRIMARY KEY (week, board, player)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS best_scores ON scores (week, board, score, time);
    )";

    explicit ScoreTable(Database& database);

    void add(int64_t week, int board, int64_t player, int64_t count, int64_t now);

    struct Entry {
        int64_t player;
        int64_t score;
        // When it was reached, in seconds.
        int64_t time;
    };
    // The best first; of equal ones who was there later, as clients sort them.
    std::vector<Entry> best(int64_t week, int board, int64_t most);
    // A score of 0 for who did nothing.
    Entry of(int64_t week, int board, int64_t player);

private:
    Statement addTo;
    Statement selectBest;
    Statement selectOne;
};

}
