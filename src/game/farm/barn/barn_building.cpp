#include "game/farm/barn/barn_building.h"

#include "game/farm/barn/barn_routes.h"
#include "game/farm/growth/farm_level_manager.h"

namespace game {

bool BarnBuilding::onClick() {
    GameScene* scene = GameScene::activeScene();
    if (scene && FarmLevelManager::Instance().isBuilderUnlocked()) {
        scene->route<BarnRoute>().showBarnPopUp();
    }
    return false;
}

} // namespace game
