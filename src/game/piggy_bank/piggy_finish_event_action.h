#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/pending_action_utils.h"

#include <algorithm>

namespace game {

// The piggy bank was opened, and its coins belong to the player. It opens once.
struct PiggyFinishEventAction : PendingAction {
    int coins = 0;

    PiggyFinishEventAction() : PendingAction({.type = 39}) {}

private:
    void describe(JsonFields& data) override { data("coins", coins); }
    void change(Player& player) const override {
        if (!player.piggyFinished) {
            player.piggyFinished = true;
            player.piggyCoins = 0;
            player.piggyPass = std::max(player.piggyPass - 1, 0);
            CoinsPendingActionUtils::addCoins(player, coins);
        }
    }
};

} // namespace game
