#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace backend {

class DatabaseError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// The file isn't what it should be, and never will be again.
class DamagedDatabase : public DatabaseError {
public:
    using DatabaseError::DatabaseError;
};

// One SQLite file, or ":memory:". What goes wrong is thrown as DatabaseError.
class Database {
public:
    using Value = std::variant<std::int64_t, std::string>;
    struct Row {
        std::vector<Value> values;
        std::int64_t number(std::size_t column) const { return std::get<0>(values.at(column)); }
        const std::string& text(std::size_t column) const { return std::get<1>(values.at(column)); }
    };

    explicit Database(const std::string& path);

    // One statement, whose question marks stand for the values in their order.
    std::vector<Row> run(const std::string& sql, const std::vector<Value>& values = {});
    bool isInTransaction() const;

private:
    struct Close {
        void operator()(sqlite3* open) const;
        void operator()(sqlite3_stmt* statement) const;
    };

    void check(int result) const;

    std::string path_;
    std::unique_ptr<sqlite3, Close> open_;
    std::map<std::string, std::unique_ptr<sqlite3_stmt, Close>> prepared_;
};

// Everything between its making and `commit` is on the disk then, or else nothing of it ever is.
class Transaction {
public:
    explicit Transaction(Database& database);
    ~Transaction();
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;
    void commit();

private:
    Database& database_;
};

} // namespace backend
