#pragma once

#include "game/scenes/widgets/hub_button.h"

namespace game {

// Shows the piggy bank, for as long as it takes coins or waits to be opened.
class PiggyEventSticker final : public HubButton {
public:
    std::int64_t availableUntil() const override;
    bool hasNews() const override;
    void open(GameScene& hub) override;
};

} // namespace game
