#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

#include <cstdint>

namespace game {

// Beside a counter of coins: what is spent drops out of it and vanishes.
class SpentCoins final : public Component {
public:
    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onDisable() override;
    void onCoinsUpdated(std::int32_t coins);
    void flyAway();

    Ref<SpriteWidget> icon_;
    std::int32_t coins_ = 0;
};

} // namespace game
