#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/bonus_gift.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// All tasks of a day are done, and the player got the day's gift.
struct FinishDayAction : PendingAction {
    int dayId = 0;
    BonusGift gift;

    FinishDayAction() : PendingAction({.type = 9, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("day", dayId);
        data("gift", gift);
    }
    void change(Player& player) const override {
        if (player.finishedDay < dayId) {
            TransactionsPendingActionsUtils::addGift(player, gift, actionTime);
            player.finishedDay = dayId;
        }
    }
};

} // namespace game
