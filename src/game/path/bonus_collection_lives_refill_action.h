#pragma once

#include "game/path/player_bonus_collection.h"
#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// Whoever has no life left on the path gets new ones, for nothing after a while or for coins at once.
struct BonusCollectionLivesRefill : PendingAction {
    int eventId = 0;
    int coins = 0;

    BonusCollectionLivesRefill() : PendingAction({.type = 45, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("eventId", eventId);
        data("coins", coins);
    }
    void change(Player& player) const override {
        PlayerBonusCollection& path = player.bonusCollection;
        if (path.lives == 0) {
            path.levels = path.gifts = 0;
            path.lives = PlayerBonusCollection::LIVES;
            path.lastLose = actionTime;
            CoinsPendingActionUtils::subtractCoins(player, coins);
        }
    }
};

} // namespace game
