#pragma once

#include "engine/values/ordered_map.h"
#include "framework/device/application_package.h"
#include "framework/fwd.h"

#include <string>
#include <string_view>
#include <vector>

namespace framework {

// What the projects for the stores are made with.
struct GameBuildSettings {
    using Texts = OrderedMap<std::string, std::string>;

    // Why the game asks for a permission, by the key that the store demands.
    static const Texts iosUsageDescriptionsDefault;
    static const Texts iosUsageDescriptionsChinese;

    std::string iosAdMobAppId;
    std::vector<std::string> iosCreateOwnSchemas;
    std::vector<std::string> iosDeepLinkDomains;
    std::vector<std::string> iosRegisterSchemas;
    ApplicationPackage packageId;
    Texts iosUsageDescription;

    // The template once for each number from `min` to `max`, which takes the place of "{index}".
    static std::vector<std::string> generateSchemaList(std::string_view schema, int min, int max);
};

// The names that a build is given, and those that they replace.
struct BuildVersionName {
    std::string targetGameName;
    std::string targetPackageId;
    std::string defaultGameName;
    std::string defaultPackageId;
};

} // namespace framework
