#pragma once

#include "game/board_view/animation_extension.h"

namespace game {

// Shows and hides aims in their panel, and lets collected items fly there. An aim is counted on
// screen when its item arrives.
class AimsAnimation final : public AnimationExtension {
public:
    void registerStateListeners(StateRouter& router) override;

private:
    void onAction(const StateChange& change);
    void aimTaskCollected(const StateChange& change);
};

} // namespace game
