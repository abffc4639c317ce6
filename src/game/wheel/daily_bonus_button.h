#pragma once

#include "game/scenes/widgets/hub_button.h"

namespace game {

// Opens the wheel, as long as there is a spin to be had.
class DailyBonusButton final : public HubButton {
public:
    std::int64_t availableUntil() const override;
    bool hasNews() const override;
    void open(GameScene& hub) override;
};

} // namespace game
