#pragma once

#include "game/player/pending_action.h"
#include "game/shops/bonus_gift.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// The player was given a while in which levels cost no lives.
struct UnlimitedLivesGiftAction : PendingAction {
    BonusGift gift;

    UnlimitedLivesGiftAction() : PendingAction({.type = 7, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override { data("gift", gift); }
    void change(Player& player) const override {
        TransactionsPendingActionsUtils::addGift(player, gift, actionTime);
    }
};

} // namespace game
