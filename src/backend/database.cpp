#include "backend/database.h"

#include "engine/values/log.h"

#include <sqlite3.h>

namespace backend {

void Database::Close::operator()(sqlite3* open) const { sqlite3_close(open); }
void Database::Close::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

void Database::check(int result) const {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) {
        return;
    }
    std::string what = path_ + ": " + sqlite3_errmsg(open_.get());
    int kind = result & 0xff; // the rest tells more of it
    if (kind == SQLITE_CORRUPT || kind == SQLITE_NOTADB) {
        throw DamagedDatabase(what);
    }
    if (kind == SQLITE_FULL) {
        throw DatabaseError(
            path_ + " can't grow any more. Either the disk is full, or the file is as large as it "
                    "may be: then the server's next start makes room in it");
    }
    throw DatabaseError(what);
}

Database::Database(const std::string& path) : path_(path) {
    sqlite3* open = nullptr;
    int result = sqlite3_open(path.c_str(), &open);
    open_.reset(open);
    check(result);
    sqlite3_busy_timeout(open, 5000);
    run("PRAGMA journal_mode = WAL");
    run("PRAGMA synchronous = FULL"); // what was confirmed survives a power cut too
}

std::vector<Database::Row> Database::run(const std::string& sql, const std::vector<Value>& values) {
    std::unique_ptr<sqlite3_stmt, Close>& statement = prepared_[sql];
    if (!statement) {
        sqlite3_stmt* prepared = nullptr;
        check(sqlite3_prepare_v2(open_.get(), sql.c_str(), -1, &prepared, nullptr));
        statement.reset(prepared);
    }
    // An unfinished statement would keep its transaction from ending.
    struct Reset {
        sqlite3_stmt* used;
        ~Reset() { sqlite3_reset(used); }
    } reset{statement.get()};

    for (std::size_t i = 0; i < values.size(); ++i) {
        int place = static_cast<int>(i) + 1;
        if (auto* number = std::get_if<std::int64_t>(&values[i])) {
            check(sqlite3_bind_int64(reset.used, place, *number));
        } else {
            const std::string& text = std::get<std::string>(values[i]);
            check(sqlite3_bind_text64(reset.used, place, text.data(), text.size(), SQLITE_STATIC,
                                      SQLITE_UTF8));
        }
    }
    std::vector<Row> rows;
    int result = SQLITE_DONE;
    while ((result = sqlite3_step(reset.used)) == SQLITE_ROW) {
        Row& row = rows.emplace_back();
        for (int column = 0; column < sqlite3_column_count(reset.used); ++column) {
            if (sqlite3_column_type(reset.used, column) == SQLITE_INTEGER) {
                row.values.emplace_back(
                    static_cast<std::int64_t>(sqlite3_column_int64(reset.used, column)));
            } else {
                auto* text = static_cast<const char*>(sqlite3_column_blob(reset.used, column));
                auto size = static_cast<std::size_t>(sqlite3_column_bytes(reset.used, column));
                row.values.emplace_back(text ? std::string(text, size) : std::string());
            }
        }
    }
    check(result);
    return rows;
}

bool Database::isInTransaction() const { return sqlite3_get_autocommit(open_.get()) == 0; }

Transaction::Transaction(Database& database) : database_(database) {
    database_.run("BEGIN IMMEDIATE");
}

Transaction::~Transaction() {
    if (database_.isInTransaction()) { // neither committed nor ended by an error
        try {
            database_.run("ROLLBACK");
        } catch (const std::exception& failure) {
            engine::logFailure(failure);
        }
    }
}

void Transaction::commit() { database_.run("COMMIT"); }

} // namespace backend
