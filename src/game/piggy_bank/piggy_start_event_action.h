#pragma once

#include "game/piggy_bank/piggy_event_rules.h"
#include "game/player/pending_action.h"
#include "game/player/player.h"

namespace game {

// An empty piggy bank begins to take coins. One that waits to be opened keeps its own: a game that was left open
// for days, or another device, may not have heard of it yet.
struct PiggyStartEventAction : PendingAction {
    PiggyStartEventAction() : PendingAction({.type = 36}) {}

private:
    void describe(JsonFields& /*data*/) override {}
    void change(Player& player) const override {
        if (!PiggyEventRules::canBeOpened(player.piggyPass, player.piggyCoins)) {
            player.piggyStart = actionTime;
            player.piggyCoins = 0;
            player.piggyFinished = false;
        }
    }
};

} // namespace game
