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
    return !name.empty() && name.find('\0') == std::string_view::npos && !path.is_absolute() &&
           std::find(path.begin(), path.end(), "..") == path.end();
}

} // namespace

std::string Resources::findFolder() {
    std::error_code failure;
    std::filesystem::path folder = std::filesystem::read_symlink("/proc/self/exe", failure);
    while (folder.has_relative_path()) {
        folder = folder.parent_path();
        if (std::filesystem::is_directory(folder / "resources", failure)) {
            return folder / "resources";
        }
    }
    return "resources";
}

std::string Resources::pathOf(std::string_view file) const {
    return staysInside(file) ? folder_ + "/" + std::string(file) : std::string();
}

OptionalText Resources::read(std::string_view file) const {
    if (auto found = replaced_.find(file); found != replaced_.end()) {
        return found->second;
    }
    std::string path = pathOf(file);
    if (path.empty()) {
        return std::nullopt;
    }
    try {
        return DiskFiles().read(path);
    } catch (const std::exception& failure) {
        logFailure(failure);
        return std::nullopt;
    }
}

Task<OptionalText> Resources::load(std::string file) const {
    return runOnPool(
        [self = shared_from_this(), file = std::move(file)] { return self->read(file); });
}

std::vector<std::string> Resources::list(std::string_view folder) const {
    std::vector<std::string> files;
    for (const auto& [file, content] : replaced_) {
        if (file.starts_with(std::string(folder) + "/")) {
            files.push_back(file);
        }
    }
    std::error_code failure;
    std::filesystem::recursive_directory_iterator entries(pathOf(folder), failure);
    for (const std::filesystem::directory_entry& entry : entries) {
        if (entry.is_regular_file()) {
            files.push_back(entry.path().lexically_relative(folder_));
        }
    }
    std::sort(files.begin(), files.end());
    files.erase(std::unique(files.begin(), files.end()), files.end());
    return files;
}

void Resources::replace(std::string file, std::string content) {
    replaced_.set(file, std::move(content));
}

} // namespace engine
