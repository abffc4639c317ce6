#pragma once

#include "engine/frame/task.h"
#include "game/scenes/widgets/hub_button.h"

namespace game {

// Leads to the path of prizes for as long as it runs. The first time it tells what that is.
class BonusEventSticker final : public HubButton {
public:
    std::int64_t availableUntil() const override;
    void open(GameScene& hub) override;

private:
    static Task<> introduce(GameScene& hub);
};

} // namespace game
