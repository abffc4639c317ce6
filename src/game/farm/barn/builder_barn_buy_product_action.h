#pragma once

#include "game/farm/barn/barn_pending_actions_utils.h"
#include "game/player/pending_action.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// Products that were missing were bought.
struct BuilderBarnBuyProduct : PendingAction {
    int productId = 0;
    int quantity = 0;
    int crystals = 0;

    BuilderBarnBuyProduct() : PendingAction({.type = 21}) {}

private:
    void describe(JsonFields& data) override {
        data("product", productId);
        data("quantity", quantity);
        data("crystals", crystals);
    }
    void change(Player& player) const override {
        CrystalsPendingActionsUtils::subtractCrystals(player, crystals);
        BarnPendingActionsUtils::addProduct(player, productId, quantity);
    }
};

} // namespace game
