#pragma once

#include "game/scenes/widgets/hub_button.h"

namespace game {

// Opens the running sale. There are none yet.
class SaleIcon final : public HubButton {
public:
    std::int64_t availableUntil() const override { return Never; }
    void open(GameScene& /*hub*/) override {}
};

} // namespace game
