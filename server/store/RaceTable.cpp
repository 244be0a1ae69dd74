#include "server/store/RaceTable.h"

#include "platform/data/Amf3.h"

namespace quenbrook::server {

namespace {

constexpr int64_t KEPT_WEEKS = 10;

}

RaceTable::RaceTable(Database& database)
    : database(database),
      insert(database.prepare("INSERT INTO races (week, league, record) VALUES (?, ?, ?)")),
      // By their number: one may be far ahead of the others, as the clock was.
      eraseOld(database.prepare("DELETE FROM races WHERE week NOT IN "
                                "(SELECT DISTINCT week FROM races ORDER BY week DESC LIMIT ?)")),
      select(database.prepare("SELECT record FROM races WHERE id = ?")),
      update(database.prepare("UPDATE races SET record = ? WHERE id = ?")),
      selectNewest(
          database.prepare("SELECT id FROM races WHERE week = ? AND league = ? ORDER BY id DESC LIMIT 1"))
{
}

int64_t RaceTable::add(int week, int league, const Value& record)
{
    eraseOld.execute(KEPT_WEEKS);
    insert.execute(int64_t{week}, int64_t{league}, Amf3::encode(record));
    return database.lastId();
}

Value RaceTable::load(int64_t id)
{
    Rows found = select.run(id);
    return found.next() ? Amf3::decode(found.bytes(0)).value_or(Value()) : Value();
}

void RaceTable::save(int64_t id, const Value& record)
{
    update.execute(Amf3::encode(record), id);
}

int64_t RaceTable::newest(int week, int league)
{
    Rows found = selectNewest.run(int64_t{week}, int64_t{league});
    return found.next() ? found.number(0) : 0;
}

}
