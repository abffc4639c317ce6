/*
 * Turns an order into a reward: the order leaves its place, its ingredients leave the barn, and
 * what was promised is kept as the builder's reward until it is collected.
 */
#pragma once

#include "game/farm/barn/barn_pending_actions_utils.h"
#include "game/player/pending_action.h"

#include <vector>

namespace game {

// The car left with what was ordered, and will bring the reward.
struct BuilderOrderSend : PendingAction {
    int orderId = 0;
    int rewardProduct = 0;
    std::vector<ProductQuantity> ingredients;
    int experience = 0;
    int crystals = 0;

    BuilderOrderSend() : PendingAction({.type = 32, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("order", orderId);
        data("rewardProduct", rewardProduct);
        data("ingredients", ingredients);
        data("experience", experience);
        data("crystals", crystals);
    }
    void change(Player& player) const override {
        // The order's presence guards all that follows. Once it has been cleared, running the
        // action again neither takes the ingredients twice nor brings back a collected reward.
        if (!player.builder.getOrder(orderId)) {
            return;
        }
        player.builder.setOrder(orderId, std::nullopt);
        BarnPendingActionsUtils::subtractIngredients(player, ingredients);
        player.builder.orderReward = PlayerOrderReward{
            .crystals = crystals, .experience = experience, .productId = rewardProduct};
    }
};

} // namespace game
