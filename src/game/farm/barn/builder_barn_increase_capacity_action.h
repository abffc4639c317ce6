#pragma once

#include "game/farm/barn/barn_pending_actions_utils.h"
#include "game/player/pending_action.h"

#include <vector>

namespace game {

// Tools made the barn larger.
struct BuilderBarnIncreaseCapacity : PendingAction {
    int barnLevel = 0; // the new one
    std::vector<ProductQuantity> tools;

    BuilderBarnIncreaseCapacity() : PendingAction({.type = 20, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("barnLevel", barnLevel);
        data("tools", tools);
    }
    void change(Player& player) const override {
        if (player.builder.barn.level < barnLevel) {
            player.builder.barn.level = barnLevel;
            BarnPendingActionsUtils::subtractIngredients(player, tools);
        }
    }
};

} // namespace game
