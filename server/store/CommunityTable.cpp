#include "server/store/CommunityTable.h"

#include "platform/base/Text.h"
#include "platform/data/Amf3.h"

namespace quenbrook::server {

CommunityTable::CommunityTable(Database& database)
    : database(database),
      insert(database.prepare("INSERT INTO communities (name) VALUES ('')")),
      insertMissing(database.prepare("INSERT OR IGNORE INTO communities VALUES (?, ?, ?)")),
      select(database.prepare("SELECT record FROM communities WHERE id = ?")),
      update(database.prepare("UPDATE communities SET name = ?, record = ? WHERE id = ?")),
      erase(database.prepare("DELETE FROM communities WHERE id = ?")),
      search(database.prepare(
          "SELECT id, record FROM communities WHERE instr(name, ?) > 0 ORDER BY id DESC LIMIT ?"))
{
}

int64_t CommunityTable::add()
{
    insert.execute();
    return database.lastId();
}

void CommunityTable::addIfMissing(int64_t id, std::string_view name, const Value& record)
{
    insertMissing.execute(id, lower(name), Amf3::encode(record));
}

Value CommunityTable::load(int64_t id)
{
    Rows found = select.run(id);
    return found.next() ? Amf3::decode(found.bytes(0)).value_or(Value()) : Value();
}

void CommunityTable::save(int64_t id, std::string_view name, const Value& record)
{
    update.execute(lower(name), Amf3::encode(record), id);
}

void CommunityTable::remove(int64_t id)
{
    erase.execute(id);
}

std::vector<CommunityTable::Entry> CommunityTable::find(std::string_view text, int64_t most)
{
    std::vector<Entry> entries;
    Rows found = search.run(lower(text), most);
    while (found.next())
        if (const auto record = Amf3::decode(found.bytes(1)); record && record->isPresent())
            entries.push_back({found.number(0), *record});
    return entries;
}

}
