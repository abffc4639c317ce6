#include "game/farm/factory/factory_building.h"

#include "game/farm/factory/factory_route.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/scenes/game_scene.h"

namespace game {

bool FactoryBuilding::onClick() {
    GameScene* scene = GameScene::activeScene();
    if (scene && FarmLevelManager::Instance().isBuilderUnlocked()) {
        scene->route<FactoryRoute>().showFactoryPopUp(id, [] {});
    }
    return false;
}

} // namespace game
