#pragma once

#include "bootstrap/fwd.h"
#include "framework/devtools/game_test_widget.h"

namespace bootstrap {

// Lets a tester put the device's clock forward for this run of the game, and see what tomorrow brings.
class TimeGameTestWidget final : public UGameTestWidget {
public:
    std::string getName() const override { return "Time Debug"; }
    void drawWidget(DeveloperGui& gui) override;
};

} // namespace bootstrap
