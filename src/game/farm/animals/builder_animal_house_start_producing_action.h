#pragma once

#include "game/farm/barn/barn_pending_actions_utils.h"
#include "game/player/pending_action.h"

namespace game {

// An animal got its feed out of the barn.
struct BuilderAnimalHouseStartProducing : PendingAction {
    int animalHouseId = 0;
    int ingredientId = 0;
    int animalId = 0;

    BuilderAnimalHouseStartProducing() : PendingAction({.type = 27, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("animalHouse", animalHouseId);
        data("ingredient", ingredientId);
        data("animal", animalId);
    }
    void change(Player& player) const override {
        if (PlayerAnimalHouse* house = player.builder.getAnimalHouse(animalHouseId)) {
            house->setAnimalTime(animalId, actionTime);
            BarnPendingActionsUtils::subtractProduct(player, ingredientId, 1);
        }
    }
};

} // namespace game
