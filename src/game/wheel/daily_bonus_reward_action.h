#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/bonus_gift.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// A prize of the wheel, for the free spin of the day or for a video.
struct DailyBonusRewardAction : PendingAction {
    static constexpr int MaxDailyBonusSpins = 5;

    BonusGift gift;
    bool isVideo = false;

    DailyBonusRewardAction() : PendingAction({.type = 6}) {}

private:
    void describe(JsonFields& data) override {
        data("gift", gift);
        data("isVideo", isVideo);
    }
    void change(Player& player) const override {
        bool hasSpin = isVideo ? player.dbonSpins < MaxDailyBonusSpins : player.isDailyBonus;
        if (hasSpin) {
            TransactionsPendingActionsUtils::addGift(player, gift, actionTime);
            player.isDailyBonus = isVideo && player.isDailyBonus; // that of a new day stays
            player.dbonSpins = isVideo ? player.dbonSpins + 1 : 1;
        }
    }
};

} // namespace game
