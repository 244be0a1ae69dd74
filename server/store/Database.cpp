#include "server/store/Database.h"

#include <sqlite3.h>

namespace quenbrook::server {

namespace {

void check(int result)
{
    const std::string text = std::string("database: ") + sqlite3_errstr(result);
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB)
        throw DamagedFile(text);
    if (result != SQLITE_OK)
        throw StoreError(text);
}

}

Rows::~Rows()
{
    sqlite3_reset(statement);
}

bool Rows::next()
{
    const int result = sqlite3_step(statement);
    if (result != SQLITE_ROW && result != SQLITE_DONE)
        check(result);
    return result == SQLITE_ROW;
}

size_t Rows::columns() const
{
    return static_cast<size_t>(sqlite3_column_count(statement));
}

int64_t Rows::number(int column) const
{
    return sqlite3_column_int64(statement, column);
}

Bytes Rows::bytes(int column) const
{
    const auto* start = static_cast<const uint8_t*>(sqlite3_column_blob(statement, column));
    return Bytes(start, start + sqlite3_column_bytes(statement, column));
}

Statement::Statement(sqlite3* database, const char* sql)
{
    sqlite3_stmt* prepared = nullptr;
    check(sqlite3_prepare_v3(database, sql, -1, SQLITE_PREPARE_PERSISTENT, &prepared, nullptr));
    statement.reset(prepared);
}

void Statement::copy(const Rows& row)
{
    for (int column = 0; column < sqlite3_column_count(row.statement); ++column)
        check(sqlite3_bind_value(statement.get(), column + 1, sqlite3_column_value(row.statement, column)));
    Rows copied(statement.get());
    while (copied.next()) {
    }
}

void Statement::Finalizer::operator()(sqlite3_stmt* statement) const
{
    sqlite3_finalize(statement);
}

void Statement::bind(int place, int64_t value)
{
    check(sqlite3_bind_int64(statement.get(), place, value));
}

void Statement::bind(int place, std::string_view value)
{
    check(sqlite3_bind_text64(statement.get(), place, value.data(), value.size(), SQLITE_TRANSIENT,
                              SQLITE_UTF8));
}

void Statement::bind(int place, const Bytes& value)
{
    check(sqlite3_bind_blob64(statement.get(), place, value.data(), value.size(), SQLITE_TRANSIENT));
}

Database::Database(const std::filesystem::path& file)
{
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(file.c_str(), &opened);
    handle.reset(opened);
    server::check(result);
    sqlite3_busy_timeout(opened, 2000);
}

void Database::execute(const char* sql)
{
    server::check(sqlite3_exec(handle.get(), sql, nullptr, nullptr, nullptr));
}

void Database::check()
{
    Statement question = prepare("PRAGMA integrity_check(1)");
    Rows found = question.run();
    found.next();
    const Bytes answer = found.bytes(0);
    if (textOf(answer) != "ok")
        throw DamagedFile("database: " + std::string(textOf(answer)));
}

int64_t Database::lastId() const
{
    return sqlite3_last_insert_rowid(handle.get());
}

bool Database::isInPlace() const
{
    int hasMoved = 0;
    server::check(sqlite3_file_control(handle.get(), nullptr, SQLITE_FCNTL_HAS_MOVED, &hasMoved));
    std::error_code isMissing;
    return hasMoved == 0 || !std::filesystem::exists(sqlite3_db_filename(handle.get(), "main"), isMissing);
}

void Database::Closer::operator()(sqlite3* database) const
{
    sqlite3_close_v2(database);
}

Transaction::Transaction(Database& database) : database(database)
{
    database.execute("BEGIN IMMEDIATE");
}

Transaction::~Transaction()
{
    if (!isOpen)
        return;
    try {
        database.execute("ROLLBACK");
    } catch (const std::exception&) {
        // Some errors have already undone it.
    }
}

void Transaction::restart()
{
    database.execute("ROLLBACK");
    database.execute("BEGIN IMMEDIATE");
}

void Transaction::commit()
{
    database.execute("COMMIT");
    isOpen = false;
}

}
