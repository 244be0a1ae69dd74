#pragma once

#include "platform/base/Bytes.h"

#include <cstdint>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

namespace quenbrook::server {

// Nothing can be kept: the disk is full, the folder can't be written, the file is damaged.
class StoreError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class DamagedFile : public StoreError {
public:
    using StoreError::StoreError;
};

// What a statement found. It holds the database's read lock until it goes.
class Rows {
public:
    explicit Rows(sqlite3_stmt* statement) : statement(statement) {}
    ~Rows();
    Rows(const Rows&) = delete;
    Rows& operator=(const Rows&) = delete;

    // False behind the last row.
    bool next();
    size_t columns() const;
    int64_t number(int column) const;
    Bytes bytes(int column) const;

private:
    friend class Statement;

    sqlite3_stmt* statement;
};

// A prepared statement. Values are bound in the order of its question marks.
class Statement {
public:
    Statement(sqlite3* database, const char* sql);

    template <typename... Values>
    Rows run(const Values&... values)
    {
        int place = 0;
        (bind(++place, values), ...);
        return Rows(statement.get());
    }
    template <typename... Values>
    void execute(const Values&... values)
    {
        Rows rows = run(values...);
        while (rows.next()) {
        }
    }
    // With all columns of a row, which may come from another database.
    void copy(const Rows& row);

private:
    struct Finalizer {
        void operator()(sqlite3_stmt* statement) const;
    };

    void bind(int place, int64_t value);
    void bind(int place, std::string_view value);
    void bind(int place, const Bytes& value);

    std::unique_ptr<sqlite3_stmt, Finalizer> statement;
};

class Database {
public:
    // Makes the file if there is none.
    explicit Database(const std::filesystem::path& file);

    void execute(const char* sql);
    // Reads it all: an error when something is damaged.
    void check();
    Statement prepare(const char* sql) { return Statement(handle.get(), sql); }
    int64_t lastId() const;
    // False once another file has its name.
    bool isInPlace() const;

private:
    struct Closer {
        void operator()(sqlite3* database) const;
    };

    std::unique_ptr<sqlite3, Closer> handle;
};

// Undone unless it gets to `commit`.
class Transaction {
public:
    explicit Transaction(Database& database);
    ~Transaction();
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;

    void commit();
    // Undoes what was written so far, and goes on.
    void restart();

private:
    Database& database;
    bool isOpen = true;
};

}
