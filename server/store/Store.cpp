#include "server/store/Store.h"

#include "platform/base/Run.h"
#include "platform/data/Amf3.h"
#include "server/store/Rescue.h"
#include "server/store/Secrets.h"

#include <algorithm>
#include <charconv>

namespace quenbrook::server {

namespace {

// Replies that a client may still ask for again.
constexpr int64_t KEPT_REPLIES = 20;
// Sessions of a player that still count: the same account may play on several devices.
constexpr int64_t KEPT_SESSIONS = 10;
// Friend codes know no others.
constexpr int64_t NUMBERS = 1 << 30;

// A file whose tables read otherwise counts as damaged: who changes one has to change those files first.
constexpr auto TABLES = R"(
    PRAGMA journal_mode = WAL;
    PRAGMA synchronous = NORMAL;
    PRAGMA foreign_keys = ON;
    CREATE TABLE IF NOT EXISTS players (
        id INTEGER PRIMARY KEY,
        guest_key TEXT NOT NULL,
        record BLOB);
    CREATE TABLE IF NOT EXISTS damaged_records (
        player INTEGER NOT NULL,
        record BLOB);
    CREATE TABLE IF NOT EXISTS sessions (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        player INTEGER NOT NULL REFERENCES players,
        key TEXT NOT NULL);
    CREATE INDEX IF NOT EXISTS sessions_of_player ON sessions (player);
    CREATE TABLE IF NOT EXISTS orders (
        id TEXT PRIMARY KEY) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS replies (
        session INTEGER NOT NULL REFERENCES sessions ON DELETE CASCADE,
        number INTEGER NOT NULL,
        request TEXT NOT NULL,
        reply BLOB NOT NULL,
        PRIMARY KEY (session, number)) WITHOUT ROWID;
)";

// What tables hold. The first versions wrote other spaces.
std::vector<std::string> definitionsOf(Database& database)
{
    std::vector<std::string> definitions;
    Statement select =
        database.prepare("SELECT replace(sql, ' ', '') FROM sqlite_master WHERE type = 'table' ORDER BY 1");
    Rows found = select.run();
    while (found.next())
        definitions.emplace_back(textOf(found.bytes(0)));
    return definitions;
}

Database openFile(const std::filesystem::path& file)
{
    Database database(file), whole(":memory:");
    for (Database* each : {&database, &whole})
        for (const char* tables : {TABLES, AccountTable::TABLE, CommunityTable::TABLE, DuelTable::TABLE,
                                   RaceTable::TABLE, ScoreTable::TABLE})
            each->execute(tables);
    database.check();
    // That overlooks a wrong letter in the name of a column.
    if (!std::ranges::includes(definitionsOf(database), definitionsOf(whole)))
        throw DamagedFile("the definitions of its tables");
    return database;
}

// The database and its log, under a name that is free.
void setAside(const std::filesystem::path& file)
{
    std::filesystem::path aside = file.string() + ".aside";
    for (int i = 2; std::filesystem::exists(aside); ++i)
        aside = file.string() + ".aside" + std::to_string(i);
    std::filesystem::rename(file, aside);
    std::error_code isMissing;
    std::filesystem::rename(file.string() + "-wal", aside.string() + "-wal", isMissing);
}

std::filesystem::path repairedOf(const std::filesystem::path& file)
{
    return file.string() + ".repaired";
}

void takeRepaired(const std::filesystem::path& file)
{
    // They belong to the damaged one.
    for (const char* log : {"-wal", "-shm"})
        std::filesystem::remove(file.string() + log);
    std::filesystem::rename(repairedOf(file), file);
}

// What can still be read takes the place of the file, which is set aside.
void repair(const std::filesystem::path& file)
{
    const std::filesystem::path repaired = repairedOf(file);
    std::filesystem::remove(repaired);
    try {
        Database database = openFile(repaired);
        // Half of it is worth nothing.
        database.execute("PRAGMA journal_mode = OFF");
        rescue(file, database, repaired);
        database.check();
    } catch (...) {
        std::filesystem::remove(repaired);
        throw;
    }
    setAside(file);
    takeRepaired(file);
}

Database openDatabase(const std::filesystem::path& folder)
try {
    std::filesystem::create_directories(folder);
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
    const std::filesystem::path file = folder / "players.db";
    // Another copy of the game may be repairing it, which can take a while.
    Database lock(folder / "lock.db");
    lock.execute("PRAGMA busy_timeout = 60000");
    const Transaction turn(lock);
    // The program ended between the last two steps of a repair.
    if (!std::filesystem::exists(file) && std::filesystem::exists(repairedOf(file)))
        takeRepaired(file);
    try {
        return openFile(file);
    } catch (const DamagedFile& damage) {
        logLine(file.string() + ": " + damage.what());
    }
    repair(file);
    return openFile(file);
} catch (const std::filesystem::filesystem_error& error) {
    throw StoreError(error.what());
}

std::optional<int64_t> numberOf(std::string_view guestId)
{
    int64_t number = 0;
    const char* end = guestId.data() + guestId.size();
    const bool isGuest = guestId.starts_with('g');
    if (!isGuest || std::from_chars(guestId.data() + 1, end, number).ptr != end || number <= 0)
        return std::nullopt;
    return number;
}

}

Store::Store(const std::filesystem::path& folder, IsReserved isReserved)
    : isReserved(std::move(isReserved)),
      database(openDatabase(folder)),
      accountTable(database),
      communityTable(database),
      duelTable(database),
      raceTable(database),
      scoreTable(database),
      selectNumber(database.prepare("SELECT id FROM players WHERE id = ?")),
      insertPlayer(database.prepare(
          "INSERT INTO players (id, guest_key) VALUES (?, ?) ON CONFLICT (id) DO UPDATE "
          "SET guest_key = excluded.guest_key WHERE guest_key = '' RETURNING id")),
      selectGuest(database.prepare("SELECT id FROM players WHERE id = ? AND guest_key = ?")),
      insertSession(database.prepare("INSERT INTO sessions (player, key) VALUES (?, ?)")),
      deleteOldSessions(
          database.prepare("DELETE FROM sessions WHERE player = ?1 AND id NOT IN "
                           "(SELECT id FROM sessions WHERE player = ?1 ORDER BY id DESC LIMIT ?2)")),
      selectSession(database.prepare("SELECT id FROM sessions WHERE player = ? AND key = ?")),
      selectRecord(database.prepare("SELECT record FROM players WHERE id = ?")),
      updateRecord(database.prepare("UPDATE players SET record = ? WHERE id = ?")),
      setRecordAside(
          database.prepare("INSERT INTO damaged_records SELECT id, record FROM players WHERE id = ?")),
      selectSome(database.prepare(
          "SELECT player FROM sessions WHERE id >= (SELECT min(id) FROM sessions) + "
          "abs(random()) % ((SELECT max(id) FROM sessions) - (SELECT min(id) FROM sessions) + 1) "
          "ORDER BY id LIMIT 1")),
      insertOrder(database.prepare("INSERT INTO orders VALUES (?) ON CONFLICT DO NOTHING RETURNING id")),
      selectReply(
          database.prepare("SELECT reply FROM replies WHERE session = ? AND number = ? AND request = ?")),
      insertReply(database.prepare("INSERT OR REPLACE INTO replies VALUES (?, ?, ?, ?)")),
      deleteReplies(database.prepare("DELETE FROM replies WHERE session = ? AND number <= ?"))
{
}

Store::Guest Store::registerGuest(int64_t lowest)
{
    lastNumber = std::max(lastNumber + 1, lowest % NUMBERS);
    while (isReserved(lastNumber) || selectNumber.run(lastNumber).next())
        ++lastNumber;
    const std::string key = newSecret();
    insertPlayer.execute(lastNumber, hashOfSecret(key));
    return {"g" + std::to_string(lastNumber), key};
}

std::optional<int64_t> Store::findGuest(std::string_view guestId, std::string_view guestKey)
{
    const int64_t number = numberOf(guestId).value_or(0);
    if (isReserved(number))
        return std::nullopt;
    Rows found = selectGuest.run(number, hashOfSecret(guestKey));
    return found.next() ? std::optional(found.number(0)) : std::nullopt;
}

std::optional<int64_t> Store::takeInGuest(std::string_view guestId, std::string_view guestKey)
{
    const std::optional<int64_t> number = numberOf(guestId);
    if (!number || *number >= NUMBERS || isReserved(*number) || guestKey.empty())
        return std::nullopt;
    Rows made = insertPlayer.run(*number, hashOfSecret(guestKey));
    return made.next() ? number : std::nullopt;
}

void Store::sync()
{
    database.execute("PRAGMA wal_checkpoint(FULL)");
}

std::string Store::openSession(int64_t player)
{
    const std::string key = newSecret();
    insertSession.execute(player, hashOfSecret(key));
    deleteOldSessions.execute(player, KEPT_SESSIONS);
    return key;
}

std::optional<int64_t> Store::findSession(int64_t player, std::string_view key)
{
    if (isReserved(player))
        return std::nullopt;
    Rows found = selectSession.run(player, hashOfSecret(key));
    return found.next() ? std::optional(found.number(0)) : std::nullopt;
}

Value Store::loadPlayer(int64_t player)
{
    Rows found = selectRecord.run(player);
    const Bytes record = found.next() ? found.bytes(0) : Bytes();
    if (record.empty())
        return {};
    if (std::optional<Value> read = Amf3::decode(record))
        return *read;
    logLine("player " + std::to_string(player) + ": the record can't be read");
    setRecordAside.execute(player);
    return {};
}

void Store::savePlayer(int64_t player, const Bytes& record)
{
    updateRecord.execute(record, player);
}

void Store::savePlayer(int64_t player, const Value& record)
{
    savePlayer(player, Amf3::encode(record));
}

std::vector<int64_t> Store::somePlayers(size_t most)
{
    std::vector<int64_t> players;
    for (size_t tries = 0; tries < 5 * most && players.size() < most; ++tries) {
        Rows found = selectSome.run();
        if (found.next() && std::ranges::count(players, found.number(0)) == 0)
            players.push_back(found.number(0));
    }
    return players;
}

bool Store::takeOrder(std::string_view order)
{
    return insertOrder.run(order).next();
}

std::optional<Bytes> Store::findReply(int64_t session, int64_t number, std::string_view request)
{
    Rows found = selectReply.run(session, number, request);
    return found.next() ? std::optional(found.bytes(0)) : std::nullopt;
}

void Store::keepReply(int64_t session, int64_t number, std::string_view request, const Bytes& reply)
{
    insertReply.execute(session, number, request, reply);
    deleteReplies.execute(session, number - KEPT_REPLIES);
}

}
