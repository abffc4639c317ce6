#pragma once

#include "framework/devtools/game_test_widget.h"

#include <string>

namespace framework {

class FPSDisplay;

// How well this device serves a game: the time that frames take, and its storage.
class DeviceGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Device"; }
    void drawWidget(DeveloperGui& gui) override;
    void onGameStart() override;
    void onGameStop() override;

private:
    Ref<FPSDisplay> frameTime_;
};

} // namespace framework
