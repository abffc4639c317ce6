#pragma once

#include "engine/values/text.h"
#include "framework/device/application_package.h"
#include "game/fwd.h"

#include <string>
#include <string_view>

namespace game {

// Who the game is, and whom it talks to.
struct GameConfig {
    static constexpr const char* Platform = "android";
    static constexpr const char* GameId = "tillowmere";
    static constexpr const char* StorePrefix = "tillowmere."; // of what is sold there
    static constexpr const char* FacebookAppPrefix = "tillowmere";
    static constexpr const char* NativeInviteChannel = "NativeInvite";
    // Translated where it is shown.
    static constexpr const char* NativeInviteText =
        "Hi, I found an entertaining match-3 game. Also, there is a farm, which you need to "
        "rebuild "
        "and plenty of animals, which are waiting for the feed. Oh, and you can plant and harvest "
        "wheat, flowers, apples.";

#ifdef NDEBUG
    static constexpr bool isAnalyticsDebug = false;
#else
    static constexpr bool isAnalyticsDebug = true;
#endif

    // The addresses that the endpoints ("/auth/") are appended to. Players' builds know one host and
    // speak https with it; others look for three servers on this machine.
    static std::string ApiUrl();
    static std::string NotificationApiUrl();
    static std::string LevelAnalyticsApiUrl();
    static std::string NativeInviteUrl(); // always on the own host: others shall open it

    // Sends everything to one host instead ("http://127.0.0.1:4645"), which must be asked by https
    // unless it is this machine; false for any other address. Nothing gives the own hosts back.
    static bool setServer(OptionalText address);
    // The same with the server that the game starts itself. It has another address each time, or none if
    // it didn't start.
    static bool setOwnServer(OptionalText address);
    static bool hasOwnServer();
    // What the device keeps of a player, and of prices and events, belongs to the server that it comes
    // from: whoever looks at another one finds everything as it was. The game's own server and playing
    // without one share the keys as they are.
    static std::string keyOfServer(std::string_view key);

    // For the rewarded and interstitial ads; nothing without a key.
    static std::optional<JSONObject> IronSourceId();
    static ApplicationPackage PackageId();
};

} // namespace game
