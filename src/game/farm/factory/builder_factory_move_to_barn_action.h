/*
 * Takes a product from a factory's shelf and credits the player with the quantity and the
 * experience. All of this hangs on the shelf holding the very product that the action names.
 */
#pragma once

#include "game/farm/barn/barn_pending_actions_utils.h"
#include "game/farm/factory/factory_pending_action_utils.h"
#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// The player took a product from a factory's shelf.
struct BuilderFactoryMoveToBarn : PendingAction {
    int factoryId = 0;
    int productId = 0;
    int quantity = 0;
    int experience = 0;
    int shelfId = 0;

    BuilderFactoryMoveToBarn() : PendingAction({.type = 25, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("factory", factoryId);
        data("product", productId);
        data("quantity", quantity);
        data("experience", experience);
        data("shelf", shelfId);
    }
    void change(Player& player) const override {
        PlayerFactory* factory = player.builder.getFactory(factoryId);
        // An emptied shelf holds 0, so without the test for 0 an action that names no product
        // would match it and bring experience for nothing.
        if (factory && productId != 0 &&
            FactoryPendingActionUtils::getProductIdOnShelf(*factory, shelfId) == productId) {
            // Emptying the shelf is also what keeps the action from counting twice: applied again,
            // it finds 0 there instead of its product and does nothing.
            FactoryPendingActionUtils::setProductOnShelf(*factory, shelfId, 0);
            BarnPendingActionsUtils::addProduct(player, productId, quantity);
            ExperiencePendingActionUtils::addExperience(player, experience);
        }
    }
};

} // namespace game
