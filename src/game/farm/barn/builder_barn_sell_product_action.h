#pragma once

#include "game/farm/barn/barn_pending_actions_utils.h"
#include "game/player/pending_action.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// Products of the barn were sold.
struct BuilderBarnSellProduct : PendingAction {
    int productId = 0;
    int quantity = 0;
    int crystals = 0;

    BuilderBarnSellProduct() : PendingAction({.type = 19}) {}

private:
    void describe(JsonFields& data) override {
        data("product", productId);
        data("quantity", quantity);
        data("crystals", crystals);
    }
    void change(Player& player) const override {
        CrystalsPendingActionsUtils::addCrystals(player, crystals);
        BarnPendingActionsUtils::subtractProduct(player, productId, quantity);
    }
};

} // namespace game
