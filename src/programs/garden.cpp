// A small game that stands on the bootstrap library, to be copied when the next one begins. Its server and
// its videos are only pretended, and with --offline there are none.
#include "bootstrap/remote_config/remote_ab_tests_game_test.h"
#include "bootstrap/time/time_game_test_widget.h"
#include "engine/frame/clock.h"
#include "engine/objects/object.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/services/web.h"
#include "example/basket_game_test.h"
#include "example/garden_scene.h"
#include "framework/ads/pretended_ads_provider.h"
#include "framework/ads/rewarded_ads.h"
#include "framework/device/device_input.h"
#include "framework/devtools/device_game_test.h"
#include "framework/devtools/game_test_panel.h"
#include "framework/json/json_object.h"
#include "window/window.h"

#include <cstdio>
#include <exception>
#include <stdexcept>
#include <string_view>

using namespace framework;

namespace {

// Runs once the window is up, as the callback of runInWindow. The web service is set before the
// scene opens, so whatever the scene requests while opening already goes to the scripted one.
// Offline it stays without an answer, and no ads provider is set.
void start(bool isOffline) {
    auto web = std::make_shared<ScriptedWeb>();
    platform().web = web;
    if (!isOffline) {
        // Every request gets the same kind of answer, whatever it asks for. The time and the
        // settings are read anew for each one, and the settings text is dereferenced unchecked, so
        // that resource has to exist.
        web->answer = [](const WebRequest&) -> WebAnswer {
            JSONObject answer;
            answer.set("time", gameClock().utcMilliseconds());
            answer.set("settings", JSONObject(*platform().resources->readText("settings")));
            return {.body = answer.ToString()};
        };
        RewardedAds::setProvider(std::make_shared<PretendedAdsProvider>());
    }
    example::GardenScene::open();
    if (UBuild::isDebugBuild()) {
        Object::create("test panel").add<UGameTestDevice>().widgets = {
            std::make_shared<bootstrap::TimeGameTestWidget>(),
            std::make_shared<bootstrap::RemoteAbTestsGameTest>(),
            std::make_shared<example::BasketGameTest>(), std::make_shared<DeviceGameTest>()};
    }
}

} // namespace

int main(int argc, char** argv) {
    try {
        // Has to come before the arguments are counted, as the check below accepts nothing but a
        // lone --offline. With "garden --offline --size 800x600" the size must be taken out first,
        // which leaves argc at 2.
        WindowOptions window = takeWindowOptions(argc, argv);
        window.title = "The garden";
        bool isOffline = argc == 2 && std::string_view(argv[1]) == "--offline";
        if (argc > 1 && !isOffline) {
            throw std::invalid_argument("Usage: garden [--offline] [--size WIDTHxHEIGHT]");
        }
        // The desktop platform is set up before the data folder is locked and before start uses
        // platform(). An exception from any of these steps ends in the handler below, which prints
        // its message and returns 1.
        useDesktop("garden");
        lockDataFolder();
        return runInWindow(window, [isOffline] { start(isOffline); });
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "%s\n", failure.what());
        return 1;
    }
}
