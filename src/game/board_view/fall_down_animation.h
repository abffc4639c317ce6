#pragma once

#include "game/board_view/animation_extension.h"

namespace game {

// Pieces fall, slide past obstacles, pass portals, and enter the board.
class FallDownAnimation final : public AnimationExtension {
public:
    void registerStateListeners(StateRouter& router) override;

private:
    void onMoveFruitDown(const StateChange& change);
    UTweenActionPtr shrink(TableSprite& sprite, float delay);
    UTweenActionPtr appearAt(TableSprite& sprite, Vec2 place);
    UTweenActionPtr land(TableSprite& sprite, Vec2 place, int cellsFallen);
    void hideAboveBoard(float seconds);

    int entering_ = 0; // pieces on their way into the board
};

} // namespace game
