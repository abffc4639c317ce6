#include "game/player/game_config.h"

#include "engine/values/process_value.h"
#include "framework/ads/rewarded_ads_android_provider.h"
#include "framework/time/time_utils.h"
#include "game/player/build_settings.h"

#include <fmt/format.h>

#include <string_view>
#include <utility>

namespace game {

namespace {

constexpr std::string_view ApiPath = "/m3/farm/api";
constexpr std::string_view Path = "/g/farm";

// Where everything is sent instead, without a slash at the end.
ProcessValue<OptionalText> givenServer;
ProcessValue<std::string> otherServer; // if that isn't the game's own one
ProcessValue<bool> ownServer;

std::string ownHost() { return "https://" + BuildSettings::get().apiHost; }

// One of the three servers: its path on the common host, or its port on a developer's machine.
std::string server(std::string_view path, int developmentPort) {
    if (*givenServer) {
        return **givenServer + std::string(path);
    }
    if (!GameConfig::isAnalyticsDebug) {
        return ownHost() + std::string(path);
    }
    return fmt::format("http://{}:{}", LocalServer::getServerUrl().value_or("127.0.0.1"),
                       developmentPort);
}

// Everything else is read by nobody on the way.
bool mayBeAsked(std::string_view address) {
    if (address.starts_with("https://")) {
        return address.size() > std::string_view("https://").size();
    }
    for (std::string_view machine : {"http://127.0.0.1", "http://localhost", "http://[::1]"}) {
        if (address.starts_with(machine)) {
            std::string_view port = address.substr(machine.size());
            return port.empty() || (port.front() == ':' && parseNumber<int>(port.substr(1)));
        }
    }
    return false;
}

} // namespace

std::string GameConfig::ApiUrl() { return server(ApiPath, 4645) + std::string(Path); }

std::string GameConfig::NotificationApiUrl() {
    bool isDevelopment = isAnalyticsDebug && !*givenServer;
    return server("/m3/pushserver", 4848) + std::string(Path) + (isDevelopment ? "Debug" : "");
}

std::string GameConfig::LevelAnalyticsApiUrl() {
    return server("/m3/levelanalytics/api", 9001) + std::string(Path);
}

std::string GameConfig::NativeInviteUrl() {
    return fmt::format("{}{}{}/invite", ownHost(), ApiPath, Path);
}

bool GameConfig::setServer(OptionalText address) {
    if (!setOwnServer(std::move(address))) {
        return false;
    }
    *otherServer = givenServer->value_or("");
    *ownServer = false;
    return true;
}

bool GameConfig::hasOwnServer() { return *ownServer; }

std::string GameConfig::keyOfServer(std::string_view key) {
    return otherServer->empty() ? std::string(key) : std::string(key) + "@" + *otherServer;
}

bool GameConfig::setOwnServer(OptionalText address) {
    if (address && address->ends_with('/')) {
        address->pop_back(); // as browsers show it
    }
    if (address && !mayBeAsked(*address)) {
        return false;
    }
    *givenServer = std::move(address);
    otherServer->clear();
    *ownServer = true;
    return true;
}

std::optional<JSONObject> GameConfig::IronSourceId() {
    const BuildSettings& settings = BuildSettings::get();
    if (settings.appLovinMaxKey.empty()) {
        return std::nullopt;
    }
    const BuildSettings::AdUnits& units =
        IsPackageInstalled::CurrentGameStore() == GameStore::Amazon ? settings.amazonAdUnits
                                                                    : settings.adUnits;
    return AdsAppLovin::create(settings.appLovinMaxKey, units.rewarded, units.interstitial,
                               settings.privacyPolicyUrl);
}

ApplicationPackage GameConfig::PackageId() {
    return {.androidPackage = "tillow.mere", .iosAppStoreId = BuildSettings::get().appStoreId};
}

} // namespace game
