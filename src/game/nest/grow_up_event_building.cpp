#include "game/nest/grow_up_event_building.h"

#include "game/hub/choose_level_scene.h"
#include "game/nest/animal_event_pop_up.h"
#include "game/nest/grow_up_event_manager.h"
#include "game/nest/grow_up_event_route.h"
#include "game/player/level_manager.h"

namespace game {

void GrowUpEventBuilding::refresh() {
    object().setActive(GrowUpEventManager::Instance().isGrowUpEventNow());
}

bool GrowUpEventBuilding::onClick() {
    auto* hub = dynamic_cast<ChooseLevelScene*>(GameScene::activeScene());
    if (!hub) {
        return false;
    }
    GrowUpEventRoute::refreshHub(*hub); // its time may have ended while the farm was shown
    bool isSomebodyThere = object().isActive();
    if (isSomebodyThere) {
        show(*hub);
    }
    return isSomebodyThere;
}

Task<> GrowUpEventBuilding::show(ChooseLevelScene& hub) {
    Task<bool> asking = AnimalEventPopUp::createPopUp(hub);
    if (co_await asking) {
        hub.openLevelPopUp(LevelManager::Instance().playerNextLevel());
    }
}

} // namespace game
