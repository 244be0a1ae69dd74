#include "server/store/DuelTable.h"

#include "platform/data/Amf3.h"

namespace quenbrook::server {

namespace {

constexpr int64_t KEPT = 50;

}

DuelTable::DuelTable(Database& database)
    : insert(database.prepare("INSERT INTO duels (course, player, run) VALUES (?, ?, ?)")),
      eraseOld(database.prepare("DELETE FROM duels WHERE course = ?1 AND id NOT IN "
                                "(SELECT id FROM duels WHERE course = ?1 ORDER BY id DESC LIMIT ?2)")),
      select(database.prepare("SELECT player, run, id FROM duels WHERE course = ? AND player <> ?")),
      erase(database.prepare("DELETE FROM duels WHERE id = ?"))
{
}

void DuelTable::add(int course, int64_t player, const Value& run)
{
    insert.execute(int64_t{course}, player, Amf3::encode(run));
    eraseOld.execute(int64_t{course}, KEPT);
}

std::vector<DuelTable::Run> DuelTable::find(int course, int64_t exceptPlayer)
{
    std::vector<Run> runs;
    Rows rows = select.run(int64_t{course}, exceptPlayer);
    while (rows.next())
        if (const auto run = Amf3::decode(rows.bytes(1)))
            runs.push_back({rows.number(0), *run, rows.number(2)});
    return runs;
}

void DuelTable::remove(int64_t id)
{
    erase.execute(id);
}

}
