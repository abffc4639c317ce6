#pragma once

#include "game/scenes/widgets/hub_button.h"

namespace game {

// The way from the hub to friends and letters. How many wait, CounterRequests tells beside it.
class FarmFriendsButton final : public HubButton {
public:
    std::int64_t availableUntil() const override { return Always; }
    void open(GameScene& hub) override;
};

} // namespace game
