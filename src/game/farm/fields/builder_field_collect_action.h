#pragma once

#include "game/farm/barn/barn_pending_actions_utils.h"
#include "game/player/pending_action.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// A crop was harvested, ripe or for crystals.
struct BuilderFieldCollect : PendingAction {
    int fieldId = 0;
    int productId = 0;
    int experience = 0;
    int crystals = 0; // paid for not waiting

    BuilderFieldCollect() : PendingAction({.type = 16, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("field", fieldId);
        data("product", productId);
        data("experience", experience);
        data.optional("crystals", crystals);
    }
    void change(Player& player) const override {
        if (PlayerField* field = player.builder.getField(fieldId)) {
            field->product = 0;
        }
        BarnPendingActionsUtils::addProduct(player, productId, 1);
        ExperiencePendingActionUtils::addExperience(player, experience);
        CrystalsPendingActionsUtils::subtractCrystals(player, crystals);
    }
};

} // namespace game
