#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/pending_action_utils.h"

#include <algorithm>

namespace game {

// The player bought the decor of a task, of which there was only one in those days. The game makes no
// such change any more, but old ones are still on their way.
struct BuyDecorAction : PendingAction {
    int taskId = 0;
    int price = 0;

    BuyDecorAction() : PendingAction({.type = 17, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("taskId", taskId);
        data("price", price);
    }
    void change(Player& player) const override {
        if (std::find(player.paidDecor.begin(), player.paidDecor.end(), taskId) ==
            player.paidDecor.end()) {
            CoinsPendingActionUtils::subtractCoins(player, price);
            player.paidDecor.push_back(taskId);
        }
    }
};

} // namespace game
