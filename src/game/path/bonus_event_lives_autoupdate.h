#pragma once

#include "game/scenes/widgets/state_layout.h"

#include <cstdint>

namespace game {

// The lives that the player has on the path.
class BonusEventLivesAutoupdate final : public Component {
public:
    enum class BonusLivesState { NoLives, OneLive, TwoLives, ThreeLives };

    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onDisable() override;
    void updateCount(std::int32_t lives);

    StateLayoutOf<BonusLivesState> bonusLivesStateLayout_;
};

} // namespace game
