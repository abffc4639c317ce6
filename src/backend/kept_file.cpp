#include "backend/kept_file.h"

#include "engine/services/files.h"
#include "engine/values/log.h"

#include <filesystem>

namespace backend {

namespace {

// A gigabyte. Whatever strangers send, the disk keeps room for others. Beyond that nothing is taken, as on a
// full disk, and the devices keep what they have until somebody makes room, as "server --help" tells.
constexpr const char* LimitSize = "PRAGMA max_page_count = 262144";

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
    std::filesystem::remove(made);
    Database(from).run("VACUUM INTO ?", {made}); // which doesn't end before all is on the disk
    if (!isWhole(made)) {
        throw DatabaseError(made + " is damaged");
    }
    engine::DiskFiles files;
    files.rename(made, to);
    files.syncFolder(to);
}

} // namespace

Database openKeptFile(const std::string& path) {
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
    database.run(LimitSize);
    return database;
}

void copyKeptFile(const std::string& path) { replaceByCopy(path, copyOf(path)); }

} // namespace backend
