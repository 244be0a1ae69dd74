#include "server/store/Store.h"

#include "platform/base/Run.h"
#include "platform/data/Amf3.h"
#include "server/store/Secrets.h"

#include <charconv>

namespace quenbrook::server {

namespace {

// Replies that a client may still ask for again.
constexpr int64_t KEPT_REPLIES = 20;
// Sessions of a player that still count: the same account may play on several devices.
constexpr int64_t KEPT_SESSIONS = 10;
constexpr size_t LARGEST_RECORD = 256 << 10;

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

Database openFile(const std::filesystem::path& file)
{
    Database database(file);
    database.execute(TABLES);
    database.execute(AccountTable::TABLE);
    database.execute(CommunityTable::TABLE);
    database.execute(DuelTable::TABLE);
    database.execute(RaceTable::TABLE);
    database.execute(ScoreTable::TABLE);
    database.check();
    return database;
}

// The database and its log, under a name that is free.
std::filesystem::path setAside(const std::filesystem::path& file)
{
    std::filesystem::path aside = file.string() + ".aside";
    for (int i = 2; std::filesystem::exists(aside); ++i)
        aside = file.string() + ".aside" + std::to_string(i);
    std::filesystem::rename(file, aside);
    std::error_code isMissing;
    std::filesystem::rename(file.string() + "-wal", aside.string() + "-wal", isMissing);
    std::filesystem::remove(file.string() + "-shm", isMissing);
    return aside;
}

// Who has changed his device would otherwise find his first game there.
void rescueAccounts(Database& old, Database& database)
{
    old.execute(AccountTable::TABLE);
    Statement insertMoved = database.prepare("INSERT INTO moved_guests VALUES (?, ?)");
    Statement selectMoved = old.prepare("SELECT guest, player FROM moved_guests");
    Rows moved = selectMoved.run();
    while (moved.next())
        insertMoved.execute(moved.number(0), moved.number(1));
    Statement insertAccount = database.prepare("INSERT INTO outside_accounts VALUES (?, ?, ?)");
    Statement selectAccounts = old.prepare("SELECT network, uid, player FROM outside_accounts");
    Rows accounts = selectAccounts.run();
    while (accounts.next())
        insertAccount.execute(textOf(accounts.bytes(0)), textOf(accounts.bytes(1)), accounts.number(2));
}

void rescuePlayers(Database& old, Database& database)
{
    Statement insert = database.prepare("INSERT INTO players VALUES (?, ?, ?)");
    Statement select = old.prepare("SELECT id, guest_key, record FROM players");
    Rows found = select.run();
    while (found.next())
        insert.execute(found.number(0), textOf(found.bytes(1)), found.bytes(2));
}

void rescueCommunities(Database& old, Database& database)
{
    old.execute(CommunityTable::TABLE);
    Statement insert = database.prepare("INSERT INTO communities VALUES (?, ?, ?)");
    Statement select = old.prepare("SELECT id, name, record FROM communities");
    Rows found = select.run();
    while (found.next())
        insert.execute(found.number(0), textOf(found.bytes(1)), found.bytes(2));
}

void rescue(const std::filesystem::path& damaged, Database& database)
{
    for (auto* part : {rescuePlayers, rescueAccounts, rescueCommunities})
        try {
            Database old(damaged);
            part(old, database);
        } catch (const DamagedFile&) {
            // Up to here it could be read.
        }
}

Database openDatabase(const std::filesystem::path& folder)
try {
    std::filesystem::create_directories(folder);
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
    const std::filesystem::path file = folder / "players.db";
    try {
        return openFile(file);
    } catch (const DamagedFile& damage) {
        logLine(file.string() + " is set aside: " + damage.what());
    }
    const std::filesystem::path damaged = setAside(file);
    Database database = openFile(file);
    rescue(damaged, database);
    return database;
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

Store::Store(const std::filesystem::path& folder)
    : database(openDatabase(folder)),
      accountTable(database),
      communityTable(database),
      duelTable(database),
      raceTable(database),
      scoreTable(database),
      insertPlayer(database.prepare("INSERT INTO players (guest_key) VALUES (?)")),
      insertLostPlayer(database.prepare(
          "INSERT INTO players (id, guest_key) VALUES (?, ?) ON CONFLICT DO NOTHING RETURNING id")),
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
      selectSome(
          database.prepare("SELECT id FROM players WHERE record IS NOT NULL ORDER BY RANDOM() LIMIT ?")),
      insertOrder(database.prepare("INSERT INTO orders VALUES (?) ON CONFLICT DO NOTHING RETURNING id")),
      selectReply(
          database.prepare("SELECT reply FROM replies WHERE session = ? AND number = ? AND request = ?")),
      insertReply(database.prepare("INSERT OR REPLACE INTO replies VALUES (?, ?, ?, ?)")),
      deleteReplies(database.prepare("DELETE FROM replies WHERE session = ? AND number <= ?"))
{
}

Store::Guest Store::registerGuest()
{
    const std::string key = newSecret();
    insertPlayer.execute(hashOfSecret(key));
    return {"g" + std::to_string(database.lastId()), key};
}

std::optional<int64_t> Store::findGuest(std::string_view guestId, std::string_view guestKey)
{
    Rows found = selectGuest.run(numberOf(guestId).value_or(0), hashOfSecret(guestKey));
    return found.next() ? std::optional(found.number(0)) : std::nullopt;
}

std::optional<int64_t> Store::takeInGuest(std::string_view guestId, std::string_view guestKey)
{
    const std::optional<int64_t> number = numberOf(guestId);
    if (!number || guestKey.empty())
        return std::nullopt;
    Rows made = insertLostPlayer.run(*number, hashOfSecret(guestKey));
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

bool Store::savePlayer(int64_t player, const Value& record)
{
    const Bytes bytes = Amf3::encode(record);
    if (bytes.size() > LARGEST_RECORD)
        return false;
    updateRecord.execute(bytes, player);
    return true;
}

std::vector<int64_t> Store::somePlayers(int64_t count)
{
    std::vector<int64_t> players;
    Rows found = selectSome.run(count);
    while (found.next())
        players.push_back(found.number(0));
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
