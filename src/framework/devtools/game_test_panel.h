#pragma once

#include "engine/objects/component.h"
#include "framework/devtools/game_test_widget.h"

#include <string>

namespace framework {

// The testers' panel: a button "Test" in the upper right corner, over the running game, and behind it a
// window with all tools. In builds for players it goes as soon as it wakes.
class UGameTestDevice final : public Component {
public:
    static void describe(ComponentClass& /*c*/) {}

    GameTestWidgets widgets; // in the order in which they are listed

    void closeGameTest() { isWindowOpened_ = false; }

private:
    void onWake() override;
    void onStart() override;
    void onDestroy() override;
    void onUpdate() override;
    void onApplicationFocus(bool focused) override;

    void drawWindow();
    void drawPicker();
    void drawActiveWidget();

    bool isStarted_ = false;
    bool isWindowOpened_ = false;
    bool isHidden_ = false;
    std::string activeWidget_;
};

} // namespace framework
