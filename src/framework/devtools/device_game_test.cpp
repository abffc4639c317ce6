/*
 * Offers testers a display of the frame time, created when the game starts and destroyed when it
 * stops, and a button that runs the storage tests and shows their result.
 */
#include "framework/devtools/device_game_test.h"

#include "engine/frame/task.h"
#include "engine/objects/object.h"
#include "engine/ui/developer_gui.h"
#include "framework/devtools/fps_display.h"
#include "framework/devtools/secured_key_value_tests.h"

#include <exception>

namespace framework {

namespace {

Task<> testStorage() {
    std::string result = "It works";
    try {
        Task<> testing = SecuredKeyValue_Tests::test();
        co_await testing;
    } catch (const std::exception& failure) {
        // The text of the failure takes the place of the success message, so the same dialog
        // serves both results.
        result = failure.what();
    }
    developerGui().displayDialog("Storage", result, "OK");
}

} // namespace

void DeviceGameTest::onGameStart() {
    frameTime_ = &Object::create("frame time").add<FPSDisplay>();
    frameTime_->object().keepThroughScenes();
}

void DeviceGameTest::onGameStop() {
    if (frameTime_) {
        frameTime_->object().destroy();
    }
}

void DeviceGameTest::drawWidget(DeveloperGui& gui) {
    if (frameTime_) {
        Object& shown = frameTime_->object();
        // The object's own active state is the only record of the choice.
        shown.setActive(gui.toggle("Frame time", shown.isActive()));
    }
    if (gui.button("Test the storage")) {
        testStorage();
    }
}

} // namespace framework
