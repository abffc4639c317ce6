/*
 * Opens other apps, their store pages and web addresses through the platform's services. Whether
 * an app is installed is looked up in a list that is fetched once and kept. If the app is absent
 * or does not open, openPackageOrInstall goes on to the store. storePage chooses the address for
 * both openStore and hasStorePage, so the two speak of the same page.
 */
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

// A server names the packages, and what else stands in an address could lead anywhere.
bool isPackageName(std::string_view text) {
    // all_of is true for an empty range, so without the first check an empty name would pass and
    // give a store address that names no package.
    return !text.empty() && std::ranges::all_of(text, [](char letter) {
        return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') ||
               (letter >= '0' && letter <= '9') || letter == '_' || letter == '.';
    });
}

std::string storePage(const ApplicationPackage& package) {
    // A given install address wins over the package name. Without one, a name that does not pass
    // leads to the same return, which then gives an empty text, and openStore takes that as having
    // no page.
    if (!package.installUrl.empty() || !isPackageName(package.androidPackage)) {
        return package.installUrl;
    }
    bool isAmazon = IsPackageInstalled::CurrentGameStore() == GameStore::Amazon;
    return (isAmazon ? "amzn://apps/android?p=" : "market://details?id=") + package.androidPackage;
}

} // namespace

GameStore IsPackageInstalled::CurrentGameStore() {
    return platform().store->isAmazon() ? GameStore::Amazon : GameStore::GooglePlay;
}

bool IsPackageInstalled::isPackageInstalled(std::string_view androidPackage) {
    // The optional tells a list that was not fetched yet from an empty one, so an empty answer is
    // not asked for again.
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
    std::string page = storePage(package);
    return !page.empty() && openUrl(page);
}

bool IsPackageInstalled::hasStorePage(const ApplicationPackage& package) {
    return platform().device->canOpen(storePage(package));
}

bool IsPackageInstalled::openPackageOrInstall(std::string_view, const ApplicationPackage& package) {
    return openPackage(package) || openStore(package);
}

bool IsPackageInstalled::openUrl(const std::string& url) {
    return platform().device->openAddress(url);
}

void IsPackageInstalled::moveGameToBackground() { platform().device->moveToBackground(); }

} // namespace framework
