#pragma once

#include "game/scenes/widgets/hub_button.h"

namespace game {

// Opens the running sale, if there is a store to buy it in.
class SaleIcon final : public HubButton {
public:
    std::int64_t availableUntil() const override;
    void open(GameScene& hub) override;

private:
    void onNewEnd() override;

    Ref<Object> look_; // as the kind of sale has it
};

} // namespace game
