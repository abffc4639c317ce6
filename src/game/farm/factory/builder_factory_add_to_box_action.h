/*
 * Applies an order at a factory to a player: the product joins the factory's queue and its
 * ingredients are subtracted. describe() lists the fields that make up the action's data.
 */
#pragma once

#include "game/farm/barn/barn_pending_actions_utils.h"
#include "game/player/pending_action.h"
#include "game/player/player.h"

#include <vector>

namespace game {

// A product was ordered from a factory, and its ingredients went there.
struct BuilderFactoryAddToBox : PendingAction {
    int factoryId = 0;
    int productId = 0;
    std::vector<ProductQuantity> ingredients;

    BuilderFactoryAddToBox() : PendingAction({.type = 22, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("factory", factoryId);
        data("product", productId);
        data("ingredients", ingredients);
    }
    void change(Player& player) const override {
        // Both changes depend on the factory being found, so no ingredients are taken for an order
        // that can't be queued.
        if (PlayerFactory* factory = player.builder.getFactory(factoryId)) {
            // New orders go to the back, since BuilderFactoryMakeActive takes from the front.
            factory->boxContent.push_back(productId);
            BarnPendingActionsUtils::subtractIngredients(player, ingredients);
        }
    }
};

} // namespace game
