/*
 * Takes the testers' widgets through their life and draws the panel anew in each frame: the button
 * while it is closed, the window while it is open. The chosen widget is remembered by its name.
 * drawPicker settles that name first, and drawActiveWidget then draws the widget that bears it.
 */
#include "framework/devtools/game_test_panel.h"

#include "engine/drawing/screen.h"
#include "engine/objects/object.h"
#include "engine/ui/developer_gui.h"
#include "engine/values/log.h"
#include "framework/device/device_input.h"

#include <algorithm>

namespace framework {

namespace {

// In shares of the screen's height.
constexpr float buttonHeight = 0.06f;
// The width is a share of the height too: on a screen 1000 high the button is 160 by 60.
constexpr float buttonWidth = 0.16f;

} // namespace

void UGameTestDevice::onWake() {
    if (UBuild::isDebugBuild()) {
        object().keepThroughScenes();
    } else {
        object().destroy();
    }
}

void UGameTestDevice::onStart() {
    isStarted_ = true;
    for (const auto& widget : widgets) {
        widget->parent = this;
        attempt([&] { widget->onInit(); });
    }
    // A second pass, so that every widget has had its turn at onInit before the first onGameStart.
    for (const auto& widget : widgets) {
        attempt([&] { widget->onGameStart(); });
    }
}

void UGameTestDevice::onDestroy() {
    for (const auto& widget : widgets) {
        // A panel that is destroyed as it wakes may not have started, and then its widgets have no
        // game start to undo.
        if (isStarted_) {
            attempt([&] { widget->onGameStop(); });
        }
    }
}

void UGameTestDevice::onApplicationFocus(bool focused) {
    if (focused) {
        isHidden_ = false;
    }
}

void UGameTestDevice::onUpdate() {
    if (isHidden_) {
        return;
    }
    DeveloperGui& gui = developerGui();
    gui.draw([&] {
        Vec2 size = screen().size;
        if (isWindowOpened_) {
            gui.takeAllTouches();
            // As wide as the shorter side: at 1920 by 1080 the window begins at 840 and is 1080
            // wide, and on an upright screen it covers everything.
            float width = std::min(size.x, size.y);
            gui.window("Test", {size.x - width, 0}, {width, size.y}, [this] { drawWindow(); });
        } else if (gui.floatingButton("Test", {size.x - buttonWidth * size.y, 0},
                                      Vec2{buttonWidth, buttonHeight} * size.y)) {
            logInfo("GameTest: Click");
            isWindowOpened_ = true;
        }
    });
}

void UGameTestDevice::drawWindow() {
    DeveloperGui& gui = developerGui();
    if (gui.button("x", Vec2{buttonWidth, buttonHeight} * screen().size.y)) {
        closeGameTest();
    }
    if (gui.button("Hide me")) { // until the player has been in another window
        closeGameTest();
        isHidden_ = true;
    }
    drawPicker();
    gui.scrollView([this] { drawActiveWidget(); });
}

void UGameTestDevice::drawPicker() {
    std::vector<std::string> names;
    for (const auto& widget : widgets) {
        attempt([&] {
            if (widget->isActive()) {
                names.push_back(widget->getName());
            }
        });
    }
    auto active = std::ranges::find(names, activeWidget_);
    // The index counts within this frame's active names. A choice that is no longer among them is
    // passed as -1, and a negative result clears it.
    int picked = developerGui().dropdown(
        "Active Widget", active == names.end() ? -1 : static_cast<int>(active - names.begin()),
        names);
    activeWidget_ = picked < 0 ? "" : names.at(static_cast<std::size_t>(picked));
}

void UGameTestDevice::drawActiveWidget() {
    for (const auto& widget : widgets) {
        attempt([&] {
            // Widgets that share a name would be drawn together, so each needs its own.
            if (widget->isActive() && widget->getName() == activeWidget_) {
                developerGui().largeLabel(activeWidget_);
                widget->drawWidget(developerGui());
            }
        });
    }
}

} // namespace framework
