#include "engine/services/device.h"

#include "engine/values/log.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <cstring>
#include <sstream>
#include <thread>

#include <ifaddrs.h>
#include <net/if.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace engine {

namespace {

constexpr const char* opener = "xdg-open";

bool mayBeOpened(std::string_view address) {
    std::string scheme(address.substr(0, address.find(':')));
    std::transform(scheme.begin(), scheme.end(), scheme.begin(),
                   [](unsigned char letter) { return static_cast<char>(std::tolower(letter)); });
    constexpr std::string_view allowed[] = {"http", "https", "market", "amzn", "fb"};
    return scheme.size() < address.size() &&
           std::find(std::begin(allowed), std::end(allowed), scheme) != std::end(allowed) &&
           std::none_of(address.begin(), address.end(),
                        [](unsigned char unit) { return std::iscntrl(unit); });
}

} // namespace

bool Device::openAddress(const std::string& address) {
    if (!mayBeOpened(address)) {
        logWarning("Not an address to open: " + address);
        return false;
    }
    return open(address);
}

bool Device::canOpen(const std::string& address) {
    return mayBeOpened(address) && isTaken(address);
}

Locale DesktopDevice::locale() {
    std::string_view name; // as in "pt_BR.UTF-8@euro"
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(variable);
        if (value && *value) {
            name = value;
            break;
        }
    }
    name = name.substr(0, name.find_first_of(".@"));
    std::size_t line = name.find('_');
    std::string_view language = name.substr(0, line);
    if (language.size() < 2 || language == "POSIX") {
        return {};
    }
    std::string_view region = line == name.npos ? std::string_view() : name.substr(line + 1);
    return {std::string(language), std::string(region)};
}

bool DesktopDevice::isNetworkReachable() {
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) {
        return true; // unknown; a request will tell
    }
    bool found = false;
    for (const ifaddrs* network = first; network; network = network->ifa_next) {
        found |=
            network->ifa_addr && (network->ifa_flags & IFF_RUNNING) &&
            !(network->ifa_flags & IFF_LOOPBACK) &&
            (network->ifa_addr->sa_family == AF_INET || network->ifa_addr->sa_family == AF_INET6);
    }
    freeifaddrs(first);
    return found;
}

bool DesktopDevice::isTaken(const std::string& address) {
    const char* folders = std::getenv("PATH");
    std::istringstream list(folders ? folders : "");
    for (std::string folder; std::getline(list, folder, ':');) {
        if (access((folder + "/" + opener).c_str(), X_OK) == 0) {
            return address.starts_with("http");
        }
    }
    return false;
}

bool DesktopDevice::open(const std::string& address) {
    std::string program = opener;
    std::string argument = address;
    char* arguments[] = {program.data(), argument.data(), nullptr};
    pid_t child = 0;
    if (int failure = posix_spawnp(&child, program.c_str(), nullptr, nullptr, arguments, environ)) {
        logWarning("Can't open addresses: " + std::string(std::strerror(failure)));
        return false;
    }
    // It may live as long as the browser does.
    std::thread([child] { waitpid(child, nullptr, 0); }).detach();
    return true;
}

} // namespace engine
