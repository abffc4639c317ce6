#pragma once

#include "engine/values/random.h"
#include "game/board_view/animation_extension.h"

namespace game {

// A coin for each cell that earns points flies to the score, which grows when it arrives. Special
// pieces that were bought or chosen drop into their cells.
class ScoreAnimation final : public AnimationExtension {
public:
    void registerStateListeners(StateRouter& router) override;

private:
    void onAction(const StateChange& change);
    void showScoreFly(const StateChange& change);
    void showFruitFly(const StateChange& change);
    Vec2 findCoinsDirectionPoint(Vec2 start);

    SeededRandom random_{1}; // of its own: what is only seen must not change the game's chance
};

} // namespace game
