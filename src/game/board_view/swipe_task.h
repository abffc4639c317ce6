#pragma once

#include "game/board_view/animation_extension.h"

namespace game {

// Two pieces change places. The one that the player has pulled passes over the other.
class SwipeTask final : public AnimationExtension {
public:
    void registerStateListeners(StateRouter& router) override;

private:
    void onSwipe(const StateChange& change);
    void showSwipe(Point from, Point to, float moveDuration);
};

} // namespace game
