#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"

namespace game {

// A new series of videos begins.
struct MultipleRewardedVideoResetAction : PendingAction {
    MultipleRewardedVideoResetAction() : PendingAction({.type = 48}) {}

private:
    void change(Player& player) const override {
        player.multipleRewarded.count = 0;
        player.multipleRewarded.startTime = actionTime;
    }
};

} // namespace game
