#pragma once

#include "game/player/pending_action.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// The player has watched a video for a starting booster.
struct StartingBoosterRewardAction : PendingAction {
    int boosterId = 0;

    StartingBoosterRewardAction() : PendingAction({.type = 46}) {}

private:
    void describe(JsonFields& data) override { data("boosterId", boosterId); }
    void change(Player& player) const override {
        BoostersPendingActionUtils::addBoosterByServerId(player, boosterId, 1);
    }
};

} // namespace game
