#include "server/store/Rescue.h"

#include "platform/base/Text.h"

#include <algorithm>
#include <fstream>
#include <map>
#include <string>
#include <vector>

namespace quenbrook::server {

namespace {

constexpr int64_t PAGE_SIZE = 4096;
// How pages begin that hold nothing but rows: of tables with and without row numbers.
constexpr int NUMBERED_ROWS = 13;
constexpr int SORTED_ROWS = 10;
constexpr size_t COUNT_OF_PAGES = 28;
// What tables are and where they begin, once that was changed.
constexpr auto READ_DEFINITIONS = "PRAGMA writable_schema = RESET; PRAGMA writable_schema = ON";

// What tells rows of these tables from those of others, wherever they lie.
const std::map<std::string, std::string> MARKS = {
    {"players", "WHERE length(guest_key) IN (0, 64) AND typeof(record) IN ('blob', 'null')"},
    {"sessions", "WHERE typeof(player) = 'integer' AND length(key) = 64"},
    {"communities", "WHERE length(name) BETWEEN 1 AND 63 AND typeof(record) = 'blob'"},
    {"orders", "WHERE typeof(id) = 'text'"},
    {"outside_accounts", "WHERE typeof(uid) = 'text' AND typeof(player) = 'integer'"}};

// And whatever else is no index: the damage may have hidden a table there.
std::vector<std::string> tablesOf(Database& database)
{
    std::vector<std::string> tables;
    Statement select =
        database.prepare("SELECT name FROM sqlite_master WHERE type IS NOT 'index' AND "
                         "ifnull(sql, '') NOT LIKE 'CREATE INDEX%' AND name IS NOT 'sqlite_sequence' "
                         "ORDER BY name");
    Rows found = select.run();
    while (found.next())
        tables.emplace_back(textOf(found.bytes(0)));
    return tables;
}

// A wrong letter can hide a table with all its rows. Its name or the text still tells which one it is.
void mendDefinitions(Database& old, Database& database)
{
    // The first versions wrote other spaces.
    Statement mend =
        old.prepare("UPDATE sqlite_master SET type = 'table', name = ?1, tbl_name = ?1, sql = ?2 "
                    "WHERE name = ?1 OR replace(sql, ' ', '') = replace(?2, ' ', '')");
    Statement select = database.prepare("SELECT name, sql FROM sqlite_master WHERE type = 'table'");
    Rows found = select.run();
    while (found.next())
        mend.execute(textOf(found.bytes(0)), textOf(found.bytes(1)));
    old.execute(READ_DEFINITIONS);
}

// Up to the damage. True when there is none.
bool rescueRows(Database& old, Database& database, const std::string& table, const std::string& which)
try {
    Statement select = old.prepare(("SELECT * FROM " + table + " " + which).c_str());
    Rows found = select.run();
    const std::string marks = join(std::vector<std::string>(found.columns(), "?"), ", ");
    Statement insert =
        database.prepare(("INSERT OR IGNORE INTO " + table + " VALUES (" + marks + ")").c_str());
    while (found.next())
        insert.copy(found);
    return true;
} catch (const DamagedFile&) {
    return false;
}

// A single page that is lost may have led to most others. So each is read as if it were the table's first.
void rescuePages(const std::filesystem::path& damaged, Database& old, Database& database,
                 const std::string& table, const std::string& marks)
{
    Statement lead = old.prepare("UPDATE sqlite_master SET rootpage = ? WHERE name = ?");
    std::ifstream file(damaged, std::ios::binary);
    const auto size = static_cast<int64_t>(std::filesystem::file_size(damaged));
    for (int64_t page = 2; (page - 1) * PAGE_SIZE < size; ++page) {
        // The one before it may lie on a bad block.
        file.clear();
        file.seekg((page - 1) * PAGE_SIZE);
        if (const int kind = file.get(); kind != NUMBERED_ROWS && kind != SORTED_ROWS)
            continue;
        const Transaction undone(old);
        lead.execute(page, std::string_view(table));
        old.execute(READ_DEFINITIONS);
        if (!rescueRows(old, database, table, marks))
            rescueRows(old, database, table, marks + " ORDER BY 1 DESC");
    }
}

// Ids that were lost stay taken: somebody may still know them.
void rescueCounters(Database& old, Database& database)
try {
    Statement begin = database.prepare("INSERT INTO sqlite_sequence SELECT ?1, 0 WHERE NOT EXISTS "
                                       "(SELECT 1 FROM sqlite_sequence WHERE name = ?1)");
    Statement raise = database.prepare("UPDATE sqlite_sequence SET seq = max(seq, ?) WHERE name = ?");
    Statement select = old.prepare("SELECT name, seq FROM sqlite_sequence");
    Rows found = select.run();
    while (found.next()) {
        const Bytes table = found.bytes(0);
        begin.execute(textOf(table));
        raise.execute(found.number(1), textOf(table));
    }
} catch (const DamagedFile&) {
}

void rescueTables(const std::filesystem::path& damaged, Database& database, bool onlyMarked)
{
    Database old(damaged);
    // Otherwise nothing can be read where the end of the file is missing.
    old.execute("PRAGMA writable_schema = ON");
    mendDefinitions(old, database);
    const std::vector<std::string> tables = tablesOf(database), known = tablesOf(old);
    // One that still fits none may be that of any table.
    if (!std::ranges::includes(tables, known))
        throw DamagedFile("the definitions of its tables");
    for (const std::string& table : tables) {
        const std::string marks = MARKS.contains(table) ? MARKS.at(table) : "";
        // The damage may have kept the last version from adding it.
        if (std::ranges::count(known, table) == 0 || (marks.empty() && onlyMarked))
            continue;
        if (rescueRows(old, database, table, marks))
            continue;
        rescueRows(old, database, table, marks + " ORDER BY 1 DESC");
        if (!marks.empty())
            rescuePages(damaged, old, database, table, marks);
    }
    rescueCounters(old, database);
}

void replaceFirstPage(const std::filesystem::path& damaged, const std::filesystem::path& whole)
{
    std::string page(PAGE_SIZE, ' ');
    std::ifstream(whole, std::ios::binary).read(page.data(), PAGE_SIZE);
    // Where their number isn't told, they are counted.
    page.replace(COUNT_OF_PAGES, 4, 4, '\0');
    std::fstream(damaged, std::ios::binary | std::ios::in | std::ios::out).write(page.data(), PAGE_SIZE);
}

}

void rescue(const std::filesystem::path& damaged, Database& database, const std::filesystem::path& whole)
{
    database.execute("PRAGMA foreign_keys = OFF");
    Transaction transaction(database);
    try {
        rescueTables(damaged, database, false);
    } catch (const DamagedFile&) {
        // The first page leads to all others. Tables of an earlier version may lie elsewhere than in a new
        // file: only rows that can be told apart are taken.
        replaceFirstPage(damaged, whole);
        rescueTables(damaged, database, true);
    }
    // Who was lost keeps his number: his guild and his accounts outside lead there. His device brings a key.
    database.execute("INSERT OR IGNORE INTO players SELECT player, '', NULL FROM sessions;"
                     "DELETE FROM sessions WHERE player IN (SELECT id FROM players WHERE guest_key = '');"
                     "DELETE FROM replies WHERE session NOT IN (SELECT id FROM sessions)");
    transaction.commit();
}

}
