/*
 * Tries the tester's page about the device: the display of the frame time and the check of the
 * secured storage. The first test goes through the panel as a tester would, by the words on its
 * buttons, and the others use the display and the storage checks directly. Storage works in tasks,
 * so settle comes before a result is read.
 */
#include "framework/devtools/device_game_test.h"

#include "engine/values/log.h"
#include "framework/device/device_input.h"
#include "framework/devtools/fps_display.h"
#include "framework/devtools/game_test_panel.h"
#include "framework/devtools/panel_test.h"
#include "framework/devtools/secured_key_value_tests.h"
#include "framework/storage/key_value.h"
#include "framework/storage/secured_key_value.h"

namespace framework {
namespace {

class DeviceGameTestTest : public PanelTest {
public:
    DeviceGameTestTest() {
        KeyValue::setPrefix("tillowmere");
        SecuredKeyValue::init("device");
    }
};

TEST_F(DeviceGameTestTest, ATesterSeesHowLongFramesTakeAndWhetherTheStorageWorks) {
    if (!UBuild::isDebugBuild()) {
        GTEST_SKIP() << "players have no panel";
    }
    Object::create("test panel").add<UGameTestDevice>().widgets = {
        std::make_shared<DeviceGameTest>()};
    step();
    step();
    clickOn("Test");
    clickOn("Active Widget");
    clickOn("Device");
    // The display stays hidden until the tester asks for it.
    EXPECT_FALSE(developerGui().placeOf("0.0 ms"));
    clickOn("Frame time");
    play(3);
    // A second divided by 60 frames is 16.7 ms.
    EXPECT_TRUE(developerGui().placeOf("16.7 ms (60 fps)"));

    clickOn("Test the storage");
    settle();
    EXPECT_TRUE(developerGui().placeOf("It works"));
    clickOn("OK");
}

TEST_F(DeviceGameTestTest, AGameThatStandsStillHasNoFrameRate) {
    Object& shown = Object::create("frame time");
    shown.add<FPSDisplay>();
    // A frame that takes no time would mean a division by zero in the frame rate.
    step(0);
    EXPECT_FALSE(shown.isActive()) << "until somebody wants it";
    shown.setActive(true);
    step(0);
    EXPECT_TRUE(developerGui().placeOf("0.0 ms"));
}

TEST_F(DeviceGameTestTest, TheNewestOfManyWritesStays) {
    Task<> several = SecuredKeyValue_Tests::testMultipleSaves();
    settle();
    Task<std::optional<int>> reading = SecuredKeyValue_Tests::getCurrentValue();
    settle();
    // Several writes were started in one go, and 4 has to be the one that remains.
    EXPECT_EQ(reading.result(), 4);
    Task<> none = SecuredKeyValue_Tests::testNullSaves();
    settle();
    reading = SecuredKeyValue_Tests::getCurrentValue();
    settle();
    // Saving nothing removes the 4 as well, so no value is found.
    EXPECT_EQ(reading.result(), std::nullopt);
}

} // namespace
} // namespace framework
