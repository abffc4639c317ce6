/*
 * Ends the work on a factory's active product: its place becomes free, the product goes to the
 * named shelf and the crystals are subtracted.
 */
#pragma once

#include "game/farm/factory/factory_pending_action_utils.h"
#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// A factory finished a product, by itself or because the player paid for it.
struct BuilderFactoryMoveToShelf : PendingAction {
    int factoryId = 0;
    int productId = 0;
    int shelfId = 0;
    int crystals = 0;

    BuilderFactoryMoveToShelf() : PendingAction({.type = 24, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("factory", factoryId);
        data("product", productId);
        data("shelf", shelfId);
        data("crystals", crystals);
    }
    void change(Player& player) const override {
        PlayerFactory* factory = player.builder.getFactory(factoryId);
        // Once product 7 has been moved, the active id is 0, so the same action applied again
        // finds no match and takes no more crystals.
        if (factory && factory->activeProductId == productId) {
            // Only the id is cleared. The start time keeps its old value until
            // BuilderFactoryMakeActive sets it, so it has no meaning while the id is 0.
            factory->activeProductId = 0;
            FactoryPendingActionUtils::setProductOnShelf(*factory, shelfId, productId);
            CrystalsPendingActionsUtils::subtractCrystals(player, crystals);
        }
    }
};

} // namespace game
