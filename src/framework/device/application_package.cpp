#include "framework/device/application_package.h"

#include "engine/services/device.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/values/process_value.h"

#include <algorithm>
#include <optional>
#include <vector>

namespace framework {

namespace {

ProcessValue<std::optional<std::vector<std::string>>> packages;

} // namespace

GameStore IsPackageInstalled::CurrentGameStore() {
    return platform().store->isAmazon() ? GameStore::Amazon : GameStore::GooglePlay;
}

bool IsPackageInstalled::isPackageInstalled(std::string_view androidPackage) {
    if (!*packages) {
        *packages = platform().appSystem->installedPackages();
    }
    return std::ranges::find(**packages, androidPackage) != (*packages)->end();
}

bool IsPackageInstalled::isPackageInstalled(const ApplicationPackage& package) {
    return !package.androidPackage.empty() && isPackageInstalled(package.androidPackage);
}

bool IsPackageInstalled::openPackage(const ApplicationPackage& package) {
    return isPackageInstalled(package) && platform().appSystem->openPackage(package.androidPackage);
}

bool IsPackageInstalled::openStore(const ApplicationPackage& package, OpenMode) {
    if (!package.installUrl.empty()) {
        return openUrl(package.installUrl);
    }
    if (package.androidPackage.empty()) {
        return false;
    }
    const char* page =
        CurrentGameStore() == GameStore::Amazon ? "amzn://apps/android?p=" : "market://details?id=";
    return openUrl(page + package.androidPackage);
}

bool IsPackageInstalled::openPackageOrInstall(std::string_view, const ApplicationPackage& package) {
    return openPackage(package) || openStore(package);
}

bool IsPackageInstalled::openUrl(const std::string& url) {
    return platform().device->openAddress(url);
}

void IsPackageInstalled::moveGameToBackground() { platform().device->moveToBackground(); }

} // namespace framework
