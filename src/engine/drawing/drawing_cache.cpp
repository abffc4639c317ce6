#include "engine/drawing/drawing_cache.h"

#include "engine/drawing/image_file.h"
#include "engine/services/files.h"
#include "engine/values/log.h"

#include <fmt/format.h>

#include <algorithm>
#include <atomic>
#include <cstdint>
#include <ctime>
#include <exception>
#include <filesystem>

#include <sys/stat.h>
#include <unistd.h>

namespace engine {

namespace {

// Another drawing has another name, so nothing in the folder is ever wrong.
std::string nameOf(std::string_view file, float scale) {
    std::uint64_t hash = 0xcbf29ce484222325;
    for (char c : file) {
        hash = (hash ^ static_cast<unsigned char>(c)) * 0x100000001b3;
    }
    return fmt::format("{:016x}-{:g}.qoi", hash, scale);
}

} // namespace

std::optional<Image> drawSvgOnce(std::string_view file, float scale, const std::string& folder) {
    if (folder.empty()) {
        return drawSvg(file, scale);
    }
    DiskFiles files(DiskFiles::Waits::Never);
    std::string path = folder + "/" + nameOf(file, scale);
    try {
        if (OptionalText kept = files.read(path)) {
            if (std::optional<Image> image = unpackImage(*kept)) {
                return image;
            }
        }
    } catch (const std::exception& failure) {
        logFailure(failure);
    }
    std::optional<Image> image = drawSvg(file, scale);
    try {
        if (image) {
            // Two threads may be drawing pictures that are the same, and so may two games.
            static std::atomic<int> next = 0;
            std::string written = fmt::format("{}.{}.{}.new", path, getpid(), ++next);
            files.write(written, packImage(*image));
            files.rename(written, path);
        }
    } catch (const std::exception& failure) { // a full disk: it will be drawn again
        logFailure(failure);
    }
    return image;
}

void dropUnusedDrawings(const std::string& folder) {
    constexpr std::time_t patience = 60 * 86'400;
    try {
        for (const auto& entry : std::filesystem::directory_iterator(folder)) {
            struct stat file;
            if (stat(entry.path().c_str(), &file) == 0 && S_ISREG(file.st_mode) &&
                std::max(file.st_atime, file.st_mtime) + patience < std::time(nullptr)) {
                std::filesystem::remove(entry);
            }
        }
    } catch (const std::exception& failure) {
        logFailure(failure);
    }
}

} // namespace engine
