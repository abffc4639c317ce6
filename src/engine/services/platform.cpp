/*
 * Holds the process's one set of services and can exchange the scripted ones for those of a
 * desktop. The constructor fills every service, so callers need no check for null. useDesktop()
 * then replaces both folders, the files, preferences, web and device in the shared object, and
 * leaves the other services as they were. lockDataFolder() takes its path from the same object, so
 * it belongs after useDesktop(); before that it would look for "data/lock" below the working
 * directory.
 */
#include "engine/services/platform.h"

#include "engine/services/device.h"
#include "engine/services/files.h"
#include "engine/services/phone.h"
#include "engine/services/preferences.h"
#include "engine/services/resources.h"
#include "engine/services/web.h"
#include "engine/values/process_value.h"

#include <cerrno>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <system_error>
#include <thread>

#include <fcntl.h>
#include <pwd.h>
#include <sys/file.h>
#include <unistd.h>

namespace engine {

namespace {

ProcessValue<Platform> current;

// A stranger would begin anew where the player's files may not be read.
void checkAccess(const std::filesystem::path& folder) {
    // Looks at the direct entries, not at what lies in subfolders. A folder that can't be opened
    // makes the iterator itself throw.
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (access(entry.path().c_str(), R_OK | W_OK) != 0) {
            throw std::system_error(errno, std::generic_category(), entry.path());
        }
    }
}

std::filesystem::path userFolder(const char* variable, const char* usual) {
    const char* chosen = std::getenv(variable);
    // A relative path counts as unset. With HOME "/home/me" and the usual ".cache", the value
    // "/tmp/c" gives "/tmp/c", but "c" gives "/home/me/.cache".
    if (chosen && *chosen == '/') {
        return chosen;
    }
    const char* home = std::getenv("HOME");
    if (!home || !*home) { // for a program that no shell has started
        const passwd* user = getpwuid(getuid());
        home = user ? user->pw_dir : ".";
    }
    return std::filesystem::path(home) / usual;
}

} // namespace

Platform::Platform()
    : files(std::make_shared<MemoryFiles>()), preferences(std::make_shared<Preferences>()),
      resources(std::make_shared<Resources>()), web(std::make_shared<ScriptedWeb>()),
      device(std::make_shared<ScriptedDevice>()), java(std::make_shared<JavaBridge>()),
      appSystem(std::make_shared<AppSystem>()), store(std::make_shared<Store>()),
      notifications(std::make_shared<Notifications>()), social(std::make_shared<SocialSdk>()),
      apple(std::make_shared<AppleSignIn>()), shareSheet(std::make_shared<ShareSheet>()),
      analytics(std::make_shared<EngineAnalytics>()) {
    files->createFolder(dataFolder);
}

Platform& platform() { return *current; }

std::string userCacheFolder(const std::string& name) {
    std::filesystem::path folder = userFolder("XDG_CACHE_HOME", ".cache") / name;
    std::filesystem::create_directories(folder);
    return folder;
}

void useDesktop(const std::string& dataName) {
    std::filesystem::path folder = userFolder("XDG_DATA_HOME", ".local/share") / dataName;
    std::filesystem::create_directories(folder);

    // Comes before the platform is touched: when this throws, the scripted services are still in
    // place.
    checkAccess(folder);

    Platform& used = platform();
    used.dataFolder = folder;
    used.cacheFolder = userCacheFolder(dataName);
    used.files = std::make_shared<DiskFiles>();
    // The constructor reads the file at once, so used.files must be the disk by now.
    used.preferences = std::make_shared<Preferences>(used.files, folder / "preferences");
    used.web = connectToWeb();
    used.device = std::make_shared<DesktopDevice>();
}

// The system takes the lock back when the process ends, however it ends.
void lockDataFolder() {
    constexpr std::chrono::seconds patience(6);
    std::string path = platform().dataFolder + "/lock";
    // The descriptor stays open, since closing it would give up the lock. O_CLOEXEC keeps it from
    // programs started by this one, which could otherwise hold the lock longer than the game runs.
    int file = open(path.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    auto end = std::chrono::steady_clock::now() + patience;
    while (file < 0 || flock(file, LOCK_EX | LOCK_NB) != 0) {
        // A file that can't be opened fails at once. Just a lock held elsewhere is worth waiting
        // for.
        if (file < 0 || errno != EWOULDBLOCK) {
            throw std::system_error(errno, std::generic_category(), path);
        }
        if (std::chrono::steady_clock::now() > end) {
            throw std::runtime_error("The game is open already");
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
}

} // namespace engine
