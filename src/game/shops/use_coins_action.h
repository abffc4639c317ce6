#pragma once

#include "game/player/pending_action.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// Coins were spent on what the record doesn't know, such as a task that ends sooner.
struct UseCoinsAction : PendingAction {
    int coins = 0;

    UseCoinsAction() : PendingAction({.type = 3}) {}

private:
    void describe(JsonFields& data) override { data("coins", coins); }
    void change(Player& player) const override {
        CoinsPendingActionUtils::subtractCoins(player, coins);
    }
};

} // namespace game
