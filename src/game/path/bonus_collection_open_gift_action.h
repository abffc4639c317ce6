#pragma once

#include "game/path/player_bonus_collection.h"
#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/bonus_gift.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// The player has opened a gift that stands by the path.
struct BonusCollectionOpenGift : PendingAction {
    int eventId = 0;
    int giftId = 0;
    BonusGift gift;

    BonusCollectionOpenGift() : PendingAction({.type = 44, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("eventId", eventId);
        data("giftId", giftId);
        data("gift", gift);
    }
    void change(Player& player) const override {
        if (giftId > player.bonusCollection.gifts) {
            player.bonusCollection.gifts = giftId;
            TransactionsPendingActionsUtils::addGift(player, gift, actionTime);
        }
    }
};

} // namespace game
