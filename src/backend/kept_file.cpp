#include "backend/kept_file.h"

#include "engine/services/files.h"
#include "engine/values/log.h"

#include <filesystem>

namespace backend {

namespace {

std::string copyOf(const std::string& path) { return path + ".copy"; }

// Also whether its indices fit, at which the quick check doesn't look: with a wrong one nobody could log in.
bool isWhole(Database& database) {
    return database.run("PRAGMA integrity_check(1)").at(0).text(0) == "ok" &&
           !database.run("SELECT 1 FROM sqlite_master WHERE name = 'accounts'").empty();
}

bool isWhole(const std::string& path) {
    try {
        Database database(path);
        return isWhole(database);
    } catch (const DamagedDatabase& failure) {
        engine::logFailure(failure);
        return false;
    }
}

// With its journal, which would be taken for that of the next file.
void putAside(const std::string& path) {
    for (const char* part : {"", "-wal", "-shm"}) {
        if (std::filesystem::exists(path + part)) {
            std::filesystem::rename(path + part, path + ".damaged" + part);
        }
    }
}

// In one step: whoever is interrupted finds what was there before.
void replaceByCopy(const std::string& from, const std::string& to) {
    std::string made = to + ".new";
    try {
        std::filesystem::remove(made);
        Database(from).run("VACUUM INTO ?", {made}); // which doesn't end before all is on the disk
        if (!isWhole(made)) {
            throw DatabaseError(made + " is damaged");
        }
        engine::DiskFiles files;
        files.rename(made, to);
        files.syncFolder(to);
    } catch (...) {
        std::error_code ignored;
        std::filesystem::remove(made, ignored); // or a disk that it has filled would stay full
        throw;
    }
}

// Strangers can fill the file, and years of play do. No farm needs what is forgotten then: a device whose lost
// player waits there brings him again, and a change that is forgotten only counts twice if its device never
// heard that it was taken. So whoever has sent the most is forgotten first, and nobody once there is room.
void makeRoom(Database& database, std::int64_t mostPages) {
    auto number = [&](const char* what) { return database.run(what).at(0).number(0); };
    auto isFilled = [&](int tenths) {
        return number("PRAGMA page_count") - number("PRAGMA freelist_count") >=
               mostPages / 10 * tenths;
    };
    if (!isFilled(9)) {
        return;
    }
    engine::logWarning("[SERVER] The players' file is nearly full, and forgets old changes");
    database.run("PRAGMA secure_delete = FAST"); // or it writes a gigabyte of zeros
    Transaction transaction(database);
    database.run("DELETE FROM level_events");
    database.run("DELETE FROM lost_players");
    database.run("DELETE FROM tokens"); // each login leaves one, and an open game logs in again
    for (const Database::Row& sender : database.run(
             "SELECT player FROM actions GROUP BY player ORDER BY sum(length(action)) DESC")) {
        if (!isFilled(8)) {
            break;
        }
        database.run("DELETE FROM actions WHERE player = ?", {sender.text(0)});
    }
    transaction.commit();
}

} // namespace

Database openKeptFile(const std::string& path, std::int64_t mostPages) {
    std::string copy = copyOf(path);
    bool isThere = std::filesystem::exists(path);
    bool hasCopy = std::filesystem::exists(copy);
    if ((isThere || hasCopy) && !(isThere && isWhole(path))) {
        engine::logError("[SERVER] " + path + " is lost or damaged" +
                         (hasCopy ? ": back to its copy" : ""));
        putAside(path);
        if (hasCopy && isWhole(copy)) {
            replaceByCopy(copy, path);
        }
    }
    Database database(path);
    makeRoom(database, mostPages);
    database.run("PRAGMA max_page_count = " + std::to_string(mostPages));
    return database;
}

Database joinKeptFile(const std::string& path) {
    Database database(path);
    if (!isWhole(database)) {
        throw DatabaseError(path + " is damaged. The server's next start goes back to its copy");
    }
    return database;
}

void copyKeptFile(const std::string& path) { replaceByCopy(path, copyOf(path)); }

} // namespace backend
