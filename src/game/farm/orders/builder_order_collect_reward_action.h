/*
 * Moves the reward held by the player's builder into the player's crystals, experience and barn.
 */
#pragma once

#include "game/farm/barn/barn_pending_actions_utils.h"
#include "game/player/pending_action.h"
#include "game/shops/pending_action_utils.h"

#include <utility>

namespace game {

// The player took what the car brought.
struct BuilderOrderCollectReward : PendingAction {
    BuilderOrderCollectReward() : PendingAction({.type = 33, .shouldBeRepeated = true}) {}

private:
    void change(Player& player) const override {
        // The exchange empties the reward as it is read, so a second run finds none and adds
        // nothing.
        if (auto reward = std::exchange(player.builder.orderReward, std::nullopt)) {
            CrystalsPendingActionsUtils::addCrystals(player, reward->crystals);
            ExperiencePendingActionUtils::addExperience(player, reward->experience);
            // Zero means a reward without a product.
            if (reward->productId != 0) {
                BarnPendingActionsUtils::addProduct(player, reward->productId, 1);
            }
        }
    }
};

} // namespace game
