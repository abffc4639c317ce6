/*
 * Lets a factory on the map open its pop-up, show what is ready and move while it works. Its state
 * is read from FactoryManager by `id` at each call, so nothing has to be kept in step here.
 */
#include "game/farm/factory/factory_building.h"

#include "game/farm/factory/factory_manager.h"
#include "game/farm/factory/factory_route.h"
#include "game/farm/map/map_sprite_animation.h"
#include "game/farm/map/world_renderer.h"
#include "game/scenes/game_scene.h"

namespace game {

// The result is false even when the pop-up was opened, so it doesn't tell the caller whether the
// click had an effect.
bool FactoryBuilding::onClick() {
    GameScene* scene = GameScene::activeScene();
    if (scene && worldRenderer().worldState().isCurrentPlayerMode() &&
        FarmLevelManager::Instance().isBuilderUnlocked()) {
        scene->route<FactoryRoute>().showFactoryPopUp(id, [] {});
    }
    return false;
}

// What lies on the first shelf, or waits for one until somebody comes.
const BarnProduct* FactoryBuilding::readyProduct() const {
    FactoryManager& factories = FactoryManager::Instance();
    // The shelf goes before the active product, so a second finished product doesn't show until
    // the first shelf is empty.
    if (const BarnProduct* product = factories.getShelfContent(id, 0).productInside) {
        return product;
    }
    FactoryActiveProductState active = factories.getActiveProductState(id);
    return active.isFinished ? active.product : nullptr;
}

void FactoryBuilding::refresh() {
    ProducingBuilding::refresh();
    auto* sails = object().find<MapSpriteAnimation>();
    // The animation may be missing, and outside the current player's mode it is left as it was.
    if (sails && worldRenderer().worldState().isCurrentPlayerMode()) {
        FactoryActiveProductState active = FactoryManager::Instance().getActiveProductState(id);
        // A finished product can still occupy the active place while it waits for a shelf, and the
        // sails rest then.
        sails->setEnabled(active.isProducing && !active.isFinished);
    }
}

} // namespace game
