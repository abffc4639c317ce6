#pragma once

#include "game/board_view/animation_extension.h"

namespace game {

// All pieces gather in the middle of the board and leave for their new cells.
class ShuffleAnimation final : public AnimationExtension {
public:
    void registerStateListeners(StateRouter& router) override;

private:
    void onAction(const StateChange& change);
    void onPointShuffle(const StateChange& change);
    void showShuffleLabel();
    float getPointDuration(Point p) const;
};

} // namespace game
