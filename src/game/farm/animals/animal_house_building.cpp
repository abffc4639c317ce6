/*
 * Connects an animal house on the map with its manager: a click opens the house's window once the
 * building is unlocked, and the product to show as ready is worked out from the animals' states.
 */
#include "game/farm/animals/animal_house_building.h"

#include "game/farm/animals/animal_house_manager.h"
#include "game/farm/animals/animal_house_route.h"
#include "game/scenes/game_scene.h"

#include <algorithm>

namespace game {

bool AnimalHouseBuilding::onClick() {
    GameScene* scene = GameScene::activeScene();
    if (scene && AnimalHouseManager::Instance().isBuildingUnlocked(id)) {
        scene->route<AnimalHouseRoute>().showAnimalHousePopUp(id);
    }
    return false;
}

const BarnProduct* AnimalHouseBuilding::readyProduct() const {
    AnimalHouseManager& houses = AnimalHouseManager::Instance();
    const AnimalHouseInfo* house = houses.getAnimalHouseInfo(id);
    // One finished animal is enough. The house is tested first because it is dereferenced below.
    bool isReady = house && std::ranges::count(houses.getAnimalStates(id),
                                               AnimalHousePieceInfo::State::FinishedProducing,
                                               &AnimalHousePieceInfo::state) > 0;
    return isReady ? &houses.getAnimalHouseProduct(*house) : nullptr;
}

} // namespace game
