#pragma once

#include "framework/fwd.h"

#include <string>
#include <string_view>

namespace framework {

// Another app, as far as it is known.
struct ApplicationPackage {
    std::string installUrl;
    std::string iosSchema;
    std::string androidPackage;
    std::string iosAppStoreId;
    std::string fbLink;
};

enum class GameStore { Unknown, AppStore, GooglePlay, Amazon };

// Other apps on this device, their store pages, and web pages.
struct IsPackageInstalled {
    enum class OpenMode { StoreListing, Review };

    // The store that this build was made for.
    static GameStore CurrentGameStore();

    // As it was when the game first asked.
    static bool isPackageInstalled(std::string_view androidPackage);
    static bool isPackageInstalled(const ApplicationPackage& package);

    // Each answers whether anything was opened.
    static bool openPackage(const ApplicationPackage& package);
    static bool openStore(const ApplicationPackage& package,
                          OpenMode openMode = OpenMode::StoreListing);
    // False on a computer, where no program takes a store's address.
    static bool hasStorePage(const ApplicationPackage& package);
    static bool openPackageOrInstall(std::string_view campaign, const ApplicationPackage& package);
    static bool openPackageOrInstall(const ApplicationPackage& package) {
        return openPackageOrInstall({}, package);
    }
    // Web pages, and what the stores and the social network's app take. Nothing else is opened.
    static bool openUrl(const std::string& url);
    static bool canUseUrlSchema(std::string_view) { return false; }

    static void moveGameToBackground();
};

} // namespace framework
