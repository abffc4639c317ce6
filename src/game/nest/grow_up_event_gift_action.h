#pragma once

#include "game/player/amounts.h"
#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/bonus_gift.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// A gift for having raised whoever lives in the nest. Each is given once.
struct GrowUpEventGiftAction : PendingAction {
    BonusGift gift;
    int giftLevel = 0; // how many levels after the start it was due

    GrowUpEventGiftAction() : PendingAction({.type = 38}) {}

private:
    void describe(JsonFields& data) override {
        data("gift", gift);
        data("giftLevel", giftLevel);
    }
    void change(Player& player) const override {
        int level = increased(player.growUpEventLevel, giftLevel);
        if (level > player.growUpEventGiftLevel) {
            player.growUpEventGiftLevel = level;
            TransactionsPendingActionsUtils::addGift(player, gift, actionTime);
        }
    }
};

} // namespace game
