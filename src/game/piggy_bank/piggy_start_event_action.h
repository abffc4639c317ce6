#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"

namespace game {

// An empty piggy bank begins to take coins.
struct PiggyStartEventAction : PendingAction {
    PiggyStartEventAction() : PendingAction({.type = 36}) {}

private:
    void describe(JsonFields& /*data*/) override {}
    void change(Player& player) const override {
        player.piggyStart = actionTime;
        player.piggyCoins = 0;
        player.piggyFinished = false;
    }
};

} // namespace game
