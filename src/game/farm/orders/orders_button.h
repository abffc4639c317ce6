#pragma once

#include "game/scenes/widgets/hub_button.h"

namespace game {

// The way to the board of orders from anywhere on the farm.
class OrdersButton final : public HubButton {
public:
    std::int64_t availableUntil() const override;
    bool hasNews() const override;
    void open(GameScene& hub) override;
};

} // namespace game
