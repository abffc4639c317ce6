#pragma once

#include "game/player/amounts.h"
#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// Another animal was bought.
struct BuilderAnimalHouseBuyExtension : PendingAction {
    int animalHouseId = 0;
    int crystals = 0;

    BuilderAnimalHouseBuyExtension() : PendingAction({.type = 29, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("animalHouse", animalHouseId);
        data("crystals", crystals);
    }
    void change(Player& player) const override {
        if (PlayerAnimalHouse* house = player.builder.getAnimalHouse(animalHouseId)) {
            house->animalUpgrades = increased(house->animalUpgrades, 1);
            CrystalsPendingActionsUtils::subtractCrystals(player, crystals);
        }
    }
};

} // namespace game
