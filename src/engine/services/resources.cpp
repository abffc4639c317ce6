/*
 * Finds shipped files by looking through an ordered list of folders, where the first folder that
 * has a file wins. Contents set by replace() come before all folders. read() and list() share the
 * check that a name stays inside, and load() runs read() on a pool thread. The functions that
 * change the folders or replacements take no lock, so they must be done before loading starts.
 */
#include "engine/services/resources.h"

#include "engine/frame/thread_pool.h"
#include "engine/services/files.h"
#include "engine/values/log.h"

#include <algorithm>
#include <filesystem>

namespace engine {

namespace {

bool staysInside(std::string_view name) {
    std::filesystem::path path(name);
    // Whole path components are compared: "a..b" is allowed, but "a/../b" isn't, even though it
    // would stay inside. A null character would end the name early in a system call.
    return !name.empty() && name.find('\0') == std::string_view::npos && !path.is_absolute() &&
           std::find(path.begin(), path.end(), "..") == path.end();
}

} // namespace

Resources::Resources()
    : Resources(foldersOf(std::filesystem::read_symlink("/proc/self/exe").string())) {}

std::vector<std::string> Resources::foldersOf(std::string program) {
    std::vector<std::string> folders;
    std::filesystem::path place = program;
    // Climbs from the program's own folder up to the root and stops at the first "resources". For
    // /g/build/game with /g/build/drawn and /g/resources, "drawn" is put in first and "resources"
    // then before it, so the result is /g/resources, /g/build/drawn.
    while (place.has_relative_path()) {
        place = place.parent_path();
        if (std::filesystem::is_directory(place / "drawn")) {
            folders.insert(folders.begin(), place / "drawn");
        }
        if (std::filesystem::is_directory(place / "resources")) {
            folders.insert(folders.begin(), place / "resources");
            break;
        }
    }
    return folders;
}

OptionalText Resources::read(std::string_view file) const {
    if (auto found = replaced_.find(file); found != replaced_.end()) {
        return found->second;
    }
    if (!staysInside(file)) {
        return std::nullopt;
    }
    try {
        // A folder without the file passes the search on to the next one. An exception ends the
        // search, and the caller gets nothing.
        for (const std::string& folder : folders_) {
            if (OptionalText content = DiskFiles().read(folder + "/" + std::string(file))) {
                return content;
            }
        }
    } catch (const std::exception& failure) {
        logFailure(failure);
    }
    return std::nullopt;
}

Task<OptionalText> Resources::load(std::string file) const {
    // The captured pointer keeps this object alive until the job has run. It also means that
    // load() needs an object owned by a shared_ptr.
    return runOnPool(
        [self = shared_from_this(), file = std::move(file)] { return self->read(file); });
}

std::vector<std::string> Resources::list(std::string_view folder) const {
    std::vector<std::string> files;
    if (!staysInside(folder)) {
        return files;
    }
    for (const auto& [file, content] : replaced_) {
        // The slash keeps "sounds" from matching "sounds2/a.ogg".
        if (file.starts_with(std::string(folder) + "/")) {
            files.push_back(file);
        }
    }
    for (const std::string& root : folders_) {
        std::error_code failure;
        // With the error code, a root that lacks this folder gives an empty iteration instead of
        // an exception.
        std::filesystem::recursive_directory_iterator entries(std::filesystem::path(root) / folder,
                                                              failure);
        for (const std::filesystem::directory_entry& entry : entries) {
            if (entry.is_regular_file()) {
                files.push_back(entry.path().lexically_relative(root));
            }
        }
    }
    std::sort(files.begin(), files.end());
    // The same name may come from several roots. unique() drops just neighbours, so the sort must
    // come first.
    files.erase(std::unique(files.begin(), files.end()), files.end());
    return files;
}

void Resources::putPartFirst(const std::string& name) {
    std::vector<std::string> parts;
    for (const std::string& folder : folders_) {
        // Gathered apart, because inserting into folders_ during the loop would invalidate it.
        // Folders a and b with the name "x" become a/x, b/x, a, b.
        parts.push_back(folder + "/" + name);
    }
    folders_.insert(folders_.begin(), parts.begin(), parts.end());
}

void Resources::replace(std::string file, std::string content) {
    replaced_.set(file, std::move(content));
}

} // namespace engine
