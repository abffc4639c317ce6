#pragma once

#include "game/board_view/animation_extension.h"

namespace game {

// At the end of a won level each move that is left becomes a beam of light, which flies to a piece
// and makes it special.
class EndLevelAnimation final : public AnimationExtension {
public:
    void registerStateListeners(StateRouter& router) override;

private:
    void showShine(const StateChange& change);
};

} // namespace game
