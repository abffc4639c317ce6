#include "game/nest/grow_up_event_building.h"

#include "game/hub/choose_level_scene.h"
#include "game/nest/animal_event_pop_up.h"
#include "game/nest/grow_up_event_manager.h"
#include "game/player/level_manager.h"

namespace game {

void GrowUpEventBuilding::refresh() {
    object().setActive(GrowUpEventManager::Instance().isGrowUpEventNow());
}

bool GrowUpEventBuilding::onClick() {
    refresh(); // its time may have ended while the farm was shown
    auto* hub = dynamic_cast<ChooseLevelScene*>(GameScene::activeScene());
    bool isSomebodyThere = hub && object().isActive();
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
