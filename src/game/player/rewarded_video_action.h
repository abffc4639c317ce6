#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/bonus_gift.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// The player has watched a video for a gift.
struct RewardedVideoAction : PendingAction {
    BonusGift gift;

    RewardedVideoAction() : PendingAction({.type = 14}) {}

private:
    void describe(JsonFields& data) override { data("gift", gift); }
    void change(Player& player) const override {
        TransactionsPendingActionsUtils::addGift(player, gift, actionTime);
        player.lastRewardedVideoWatch = actionTime;
    }
};

} // namespace game
