/*
 * Opens the orders when the notice board is tapped, provided a scene is active and the builder is
 * unlocked; the tap returns false either way.
 */
#include "game/farm/orders/orders_building.h"

#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/orders/orders_route.h"
#include "game/scenes/game_scene.h"

namespace game {

bool OrdersBuilding::onClick() {
    GameScene* scene = GameScene::activeScene();
    if (scene && FarmLevelManager::Instance().isBuilderUnlocked()) {
        scene->route<OrdersRoute>().showOrdersRoute();
    }
    return false;
}

} // namespace game
