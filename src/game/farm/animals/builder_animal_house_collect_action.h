#pragma once

#include "game/farm/barn/barn_pending_actions_utils.h"
#include "game/player/pending_action.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// What an animal gave went to the barn.
struct BuilderAnimalHouseCollect : PendingAction {
    int animalHouseId = 0;
    int productId = 0;
    int animalId = 0;
    int crystals = 0; // paid for not waiting
    int experience = 0;

    BuilderAnimalHouseCollect() : PendingAction({.type = 28, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("animalHouse", animalHouseId);
        data("product", productId);
        data("animal", animalId);
        data("crystals", crystals);
        data("experience", experience);
    }
    void change(Player& player) const override {
        if (PlayerAnimalHouse* house = player.builder.getAnimalHouse(animalHouseId)) {
            house->setAnimalTime(animalId, 0);
            BarnPendingActionsUtils::addProduct(player, productId, 1);
            CrystalsPendingActionsUtils::subtractCrystals(player, crystals);
            ExperiencePendingActionUtils::addExperience(player, experience);
        }
    }
};

} // namespace game
