#include "game/farm/factory/factory_building.h"

#include "framework/time/each_second.h"
#include "game/farm/factory/factory_manager.h"
#include "game/farm/factory/factory_route.h"
#include "game/farm/map/map_sprite_animation.h"
#include "game/farm/map/world_renderer.h"
#include "game/scenes/game_scene.h"

namespace game {

bool FactoryBuilding::onClick() {
    GameScene* scene = GameScene::activeScene();
    if (scene && worldRenderer().worldState().isCurrentPlayerMode() &&
        FarmLevelManager::Instance().isBuilderUnlocked()) {
        scene->route<FactoryRoute>().showFactoryPopUp(id, [] {});
    }
    return false;
}

void FactoryBuilding::onEnable() {
    EachSecond::Instance().signalEachSecond.AddListener(bind(this, &FactoryBuilding::refresh));
}

void FactoryBuilding::onDisable() {
    EachSecond::Instance().signalEachSecond.RemoveListener(bind(this, &FactoryBuilding::refresh));
}

void FactoryBuilding::refresh() {
    auto* sails = object().find<MapSpriteAnimation>();
    if (sails && worldRenderer().worldState().isCurrentPlayerMode()) {
        FactoryActiveProductState active = FactoryManager::Instance().getActiveProductState(id);
        sails->setEnabled(active.isProducing && !active.isFinished);
    }
}

} // namespace game
