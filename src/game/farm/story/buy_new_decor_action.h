#pragma once

#include "game/farm/story/paid_decor.h"
#include "game/player/pending_action.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// The player bought a variant of a task's decor, for coins or by watching a video.
struct BuyNewDecorAction : PendingAction {
    int taskId = 0;
    int serverId = 0;
    int price = 0;
    bool isVideo = false;

    BuyNewDecorAction() : PendingAction({.type = 40, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("taskId", taskId);
        data("serverId", serverId);
        data("price", price);
        data("isVideo", isVideo);
    }
    void change(Player& player) const override {
        if (PaidDecorActionUtils::hasPlayerPaidDecor(player, taskId, serverId)) {
            return;
        }
        if (!isVideo) {
            CoinsPendingActionUtils::subtractCoins(player, price);
        }
        PaidDecorActionUtils::savePaidDecor(player, taskId, serverId);
    }
};

} // namespace game
