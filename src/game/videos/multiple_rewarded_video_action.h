#pragma once

#include "game/player/amounts.h"
#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/bonus_gift.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// The player has watched one more video of the series, for a gift.
struct MultipleRewardedVideoAction : PendingAction {
    BonusGift gift;
    bool shouldKeep = true; // always; the server knows what for

    MultipleRewardedVideoAction() : PendingAction({.type = 47}) {}

private:
    void describe(JsonFields& data) override {
        data("gift", gift);
        data("shouldKeep", shouldKeep);
    }
    void change(Player& player) const override {
        TransactionsPendingActionsUtils::addGift(player, gift, actionTime);
        PlayerMultipleRewarded& series = player.multipleRewarded;
        series.count = increased(series.count, 1);
        if (series.count == PlayerMultipleRewarded::MaxVideoCount) {
            series.lastFinish = actionTime;
        }
    }
};

} // namespace game
