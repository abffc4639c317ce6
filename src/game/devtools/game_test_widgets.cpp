#include "game/devtools/game_test_widgets.h"

#include "engine/ui/developer_gui.h"
#include "engine/values/log.h"
#include "framework/ads/rewarded_ads.h"
#include "framework/devtools/device_game_test.h"
#include "framework/storage/key_value.h"
#include "framework/texts/translation.h"
#include "game/devtools/solver/level_game_test.h"
#include "game/pushes/offline_push_notifications.h"

#include <fmt/format.h>

namespace game {

namespace {

void drawSwitch(DeveloperGui& gui, const std::string& label, const char* key) {
    GameTestReaderBool isOn(key);
    isOn.setValue(gui.toggle(label, isOn.value()));
}

struct AppLovinGameTest final : UGameTestWidget {
    std::string getName() const override { return "AppLovin MAX"; }

    void drawWidget(DeveloperGui& gui) override {
        if (gui.button("Show MAX Debugger")) {
            logInfo("Show MAX Debugger");
            RewardedAds::enableDebug();
        }
        if (gui.button("Show Rewarded Video")) {
            RewardedAds::showVideo(report("rewarded video"));
        }
        if (gui.button("Show Interstitial")) {
            RewardedAds::showInterstitial(report("interstitial"));
        }
    }
    static CallbackSuccess report(const char* what) {
        return [what](bool isWatched) {
            logWarning(fmt::format("[Applovin GameTest] {} result: {}", what,
                                   isWatched ? "True" : "False"));
        };
    }
};

struct PushNotificationsGameTest final : UGameTestWidget {
    std::string getName() const override { return "Push notifications"; }

    void drawWidget(DeveloperGui& gui) override {
        const OfflinePushNotifications::Scheduled* scheduled =
            OfflinePushNotifications::scheduled();
        if (!scheduled) {
            gui.warning("PushNotifications manager is not ready");
            return;
        }
        gui.header("Scheduled");
        for (const auto& [category, numbers] : *scheduled) {
            if (!numbers.empty()) {
                gui.label("Push: " + category);
                gui.label(fmt::format("({}) {}", numbers.size(), numbers.front()));
            }
        }
        drawSwitch(gui, "Debug mode", OfflinePushNotifications::PUSH_DEBUG_KEY);
    }
};

struct TranslationsGameTest final : UGameTestWidget {
    std::string getName() const override { return "Translations"; }

    void drawWidget(DeveloperGui& gui) override {
        gui.label("Texts that still read forwards are translated nowhere.");
        drawSwitch(gui, "Backwards from the next start on", Translation::DEBUG_KEY);
    }
};

} // namespace

GameTestWidgets gameTestWidgets() {
    return {std::make_shared<AppLovinGameTest>(), std::make_shared<PushNotificationsGameTest>(),
            std::make_shared<TranslationsGameTest>(), std::make_shared<LevelGameTest>(),
            std::make_shared<DeviceGameTest>()};
}

} // namespace game
