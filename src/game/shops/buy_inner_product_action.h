#pragma once

#include "game/player/pending_action.h"
#include "game/shops/inner_product.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// Something was bought with coins.
struct BuyInnerProductAction : PendingAction {
    InnerProduct product;

    BuyInnerProductAction() : PendingAction({.type = 4}) {}

private:
    void describe(JsonFields& data) override { data.merge(product); }
    void change(Player& player) const override {
        CoinsPendingActionUtils::subtractCoins(player, product.coinsPrice);
        for (const auto& [booster, quantity] : product.boosterBenefits) {
            BoostersPendingActionUtils::addBoosterByBoosterId(player, booster, quantity);
        }
        LivesPendingActionsUtils::addUnlimitedLives(player, actionTime, product.unlimitedLivesTime);
    }
};

} // namespace game
