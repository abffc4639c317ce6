/*
 * Clicks through the developer panel as a tester would, to check that TimeGameTestWidget moves the
 * game's time forward and can make the backend time doubtful after each pause.
 */
#include "bootstrap/time/time_game_test_widget.h"

#include "bootstrap/time/backend_time_manager.h"
#include "framework/device/device_input.h"
#include "framework/devtools/game_test_panel.h"
#include "framework/devtools/panel_test.h"
#include "framework/time/time_utils.h"

namespace bootstrap {
namespace {

class TimeGameTestWidgetTest : public PanelTest {};

TEST_F(TimeGameTestWidgetTest, ATesterGoesToTomorrowAndDoubtsEachPause) {
    // The panel isn't there in other builds, so there would be nothing to click.
    if (!UBuild::isDebugBuild()) {
        GTEST_SKIP() << "players have no panel";
    }
    clock.setUtcMilliseconds(TimeUtilsMS::hours(1)); // a Thursday
    Object::create("test panel").add<UGameTestDevice>().widgets = {
        std::make_shared<TimeGameTestWidget>()};
    step();
    step();
    clickOn("Test");
    clickOn("Active Widget");
    clickOn("Time Debug");
    clickOn("Add 24h");
    clickOn("Add 1h");
    // Just the game's time moves, by 24 + 1 hours; the device's clock stays as it was.
    EXPECT_EQ(TimeUtilsMS::Now() - clock.utcMilliseconds(), TimeUtilsMS::hours(25));
    EXPECT_TRUE(developerGui().placeOf("Time in the future: 1d 1h"));

    // The switch brings the minimum pause down to 0.
    clickOn("[Debug] Immediate backend reload");
    EXPECT_EQ(BackendTimeManager::minimumPauseTimeTillBackendUpdate(), 0);
}

} // namespace
} // namespace bootstrap
