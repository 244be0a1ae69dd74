#include "server/store/ScoreTable.h"

namespace quenbrook::server {

ScoreTable::ScoreTable(Database& database)
    : addTo(database.prepare("INSERT INTO scores VALUES (?, ?, ?, ?, ?) ON CONFLICT DO UPDATE "
                             "SET score = score + excluded.score, time = excluded.time")),
      selectBest(database.prepare("SELECT player, score, time FROM scores WHERE week = ? AND board = ? "
                                  "ORDER BY score DESC, time DESC LIMIT ?")),
      selectOne(database.prepare("SELECT score, time FROM scores WHERE week = ? AND board = ? AND player = ?"))
{
}

void ScoreTable::add(int64_t week, int board, int64_t player, int64_t count, int64_t now)
{
    addTo.execute(week, int64_t(board), player, count, now);
}

std::vector<ScoreTable::Entry> ScoreTable::best(int64_t week, int board, int64_t most)
{
    std::vector<Entry> entries;
    Rows found = selectBest.run(week, int64_t(board), most);
    while (found.next())
        entries.push_back({found.number(0), found.number(1), found.number(2)});
    return entries;
}

ScoreTable::Entry ScoreTable::of(int64_t week, int board, int64_t player)
{
    Rows found = selectOne.run(week, int64_t(board), player);
    return found.next() ? Entry{player, found.number(0), found.number(1)} : Entry{player, 0, 0};
}

}
