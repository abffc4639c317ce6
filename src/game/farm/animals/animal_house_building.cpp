#include "game/farm/animals/animal_house_building.h"

#include "game/farm/animals/animal_house_manager.h"
#include "game/farm/animals/animal_house_route.h"
#include "game/scenes/game_scene.h"

namespace game {

bool AnimalHouseBuilding::onClick() {
    GameScene* scene = GameScene::activeScene();
    if (scene && AnimalHouseManager::Instance().isBuildingUnlocked(id)) {
        scene->route<AnimalHouseRoute>().showAnimalHousePopUp(id);
    }
    return false;
}

} // namespace game
