#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// A crop was planted, and grows from then on.
struct BuilderFieldStartGrowing : PendingAction {
    int fieldId = 0;
    int productId = 0;
    int crystals = 0;

    BuilderFieldStartGrowing() : PendingAction({.type = 15, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("field", fieldId);
        data("product", productId);
        data("crystals", crystals);
    }
    void change(Player& player) const override {
        if (PlayerField* field = player.builder.getField(fieldId)) {
            *field = {productId, actionTime};
        }
        CrystalsPendingActionsUtils::subtractCrystals(player, crystals);
    }
};

} // namespace game
