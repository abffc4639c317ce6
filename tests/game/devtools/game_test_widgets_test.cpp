#include "game/devtools/game_test_widgets.h"

#include "engine/values/log.h"
#include "framework/device/device_input.h"
#include "framework/devtools/game_test_panel.h"
#include "framework/devtools/panel_test.h"
#include "support/scripted_videos.h"

namespace game {
namespace {

class GameTestWidgetsTest : public PanelTest {};

TEST_F(GameTestWidgetsTest, ATesterTriesAVideoAndHearsHowItEnded) {
    if (!UBuild::isDebugBuild()) {
        GTEST_SKIP() << "players have no panel";
    }
    Object::create("test panel").add<UGameTestDevice>().widgets = gameTestWidgets();
    step();
    step();
    clickOn("Test");
    clickOn("Active Widget");
    clickOn("Push notifications");
    EXPECT_TRUE(developerGui().placeOf("PushNotifications manager is not ready"));
    clickOn("Active Widget");
    clickOn("AppLovin MAX");
    LogCapture log;
    clickOn("Show Rewarded Video");
    EXPECT_TRUE(log.has("rewarded video result: False"));
    auto videos = ScriptedVideos::connect();
    clickOn("Show Rewarded Video");
    videos->finish(true);
    EXPECT_TRUE(log.has("rewarded video result: True"));
}

} // namespace
} // namespace game
