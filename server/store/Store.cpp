#include "server/store/Store.h"

#include "platform/data/Amf3.h"
#include "server/store/Secrets.h"

#include <stdexcept>

namespace quenbrook::server {

namespace {

// Replies that a client may still ask for again.
constexpr int64_t KEPT_REPLIES = 20;
// Sessions of a player that still count: the same account may play on several devices.
constexpr int64_t KEPT_SESSIONS = 10;
constexpr size_t LARGEST_RECORD = 256 << 10;

Database openDatabase(const std::filesystem::path& folder)
{
    std::filesystem::create_directories(folder);
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
    Database database(folder / "players.db");
    // What is committed outlives the program. Only a power cut may take the last moments.
    database.execute(R"(
        PRAGMA journal_mode = WAL;
        PRAGMA synchronous = NORMAL;
        PRAGMA foreign_keys = ON;
        CREATE TABLE IF NOT EXISTS players (
            id INTEGER PRIMARY KEY,
            guest_key TEXT NOT NULL,
            record BLOB);
        CREATE TABLE IF NOT EXISTS sessions (
            id INTEGER PRIMARY KEY AUTOINCREMENT,
            player INTEGER NOT NULL REFERENCES players,
            key TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS sessions_of_player ON sessions (player);
        CREATE TABLE IF NOT EXISTS replies (
            session INTEGER NOT NULL REFERENCES sessions ON DELETE CASCADE,
            number INTEGER NOT NULL,
            request TEXT NOT NULL,
            reply BLOB NOT NULL,
            PRIMARY KEY (session, number)) WITHOUT ROWID;
    )");
    return database;
}

}

Store::Store(const std::filesystem::path& folder)
    : database(openDatabase(folder)),
      insertPlayer(database.prepare("INSERT INTO players (guest_key) VALUES (?)")),
      selectGuest(database.prepare("SELECT id FROM players WHERE id = ? AND guest_key = ?")),
      insertSession(database.prepare("INSERT INTO sessions (player, key) VALUES (?, ?)")),
      deleteOldSessions(
          database.prepare("DELETE FROM sessions WHERE player = ?1 AND id NOT IN "
                           "(SELECT id FROM sessions WHERE player = ?1 ORDER BY id DESC LIMIT ?2)")),
      selectSession(database.prepare("SELECT id FROM sessions WHERE player = ? AND key = ?")),
      selectRecord(database.prepare("SELECT record FROM players WHERE id = ?")),
      updateRecord(database.prepare("UPDATE players SET record = ? WHERE id = ?")),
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

std::optional<int64_t> Store::findPlayer(std::string_view guestId, std::string_view guestKey)
{
    if (!guestId.starts_with('g'))
        return {};
    Rows found = selectGuest.run(guestId.substr(1), hashOfSecret(guestKey));
    return found.next() ? std::optional(found.number(0)) : std::nullopt;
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
    std::optional<Value> read = Amf3::decode(record);
    if (!read)
        throw std::runtime_error("player " + std::to_string(player) + ": the record can't be read");
    return *read;
}

bool Store::savePlayer(int64_t player, const Value& record)
{
    const Bytes bytes = Amf3::encode(record);
    if (bytes.size() > LARGEST_RECORD)
        return false;
    updateRecord.execute(bytes, player);
    return true;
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
