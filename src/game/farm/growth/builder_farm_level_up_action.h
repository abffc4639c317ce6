/*
 * Carries a farm level and its crystals as a pending action, with both values written by describe
 * and applied by change.
 */
#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// The farm has reached its next level, which brings crystals.
struct BuilderFarmLevelUpAction : PendingAction {
    int level = 0;
    int crystals = 0;

    BuilderFarmLevelUpAction() : PendingAction({.type = 18, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("level", level);
        data("crystals", crystals);
    }
    void change(Player& player) const override {
        // The reward comes once: with level 5, a farm at 4 rises and gets the crystals, and a
        // second run finds 5 and does nothing.
        if (player.builder.farmLevel < level) {
            player.builder.farmLevel = level;
            CrystalsPendingActionsUtils::addCrystals(player, crystals);
        }
    }
};

} // namespace game
