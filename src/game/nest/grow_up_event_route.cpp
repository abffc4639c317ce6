#include "game/nest/grow_up_event_route.h"

#include "engine/frame/task.h"
#include "engine/values/log.h"
#include "framework/signals/awaitable_callback.h"
#include "framework/texts/translation.h"
#include "game/farm/map/find_building.h"
#include "game/farm/story/task_scenes.h"
#include "game/hub/choose_level_scene.h"
#include "game/hub/lead_to_building.h"
#include "game/hub/play_button.h"
#include "game/nest/grow_up_event_building.h"
#include "game/nest/grow_up_event_manager.h"

namespace game {

namespace {

constexpr const char* TASK_INTRO_ID = "special-welcome-growupevent";

Task<> introduce(ChooseLevelScene& hub, CallbackVoid callback) {
    AwaitableCallback<bool> told;
    startCustomTaskAnimation(TASK_INTRO_ID, told);
    bool isTold = co_await told;
    hub.noNextTaskPopUp = true;
    if (isTold) {
        Task<bool> pointing =
            leadToBuilding(hub, "Nest", findBuilding<GrowUpEventBuilding>(*hub.worldRenderer),
                           Translation::_("Friend, tap the level to help the animal"));
        co_await pointing;
    } else {
        logError("Custom task wasn't done");
    }
    callback();
}

} // namespace

void GrowUpEventRoute::refreshHub(ChooseLevelScene& hub) {
    if (auto* nest = hub.object().findInChildren<GrowUpEventBuilding>(Search::All)) {
        nest->refresh();
    }
    hub.playButton->showGrowUpEventIcon(GrowUpEventManager::Instance().isGrowUpEventNow());
}

void GrowUpEventRoute::miniRoute(GameScene& scene, MiniRouteParams& /*args*/,
                                 CallbackVoid callback) {
    auto* hub = dynamic_cast<ChooseLevelScene*>(&scene);
    if (!hub) {
        callback();
        return;
    }
    GrowUpEventManager& event = GrowUpEventManager::Instance();
    bool isNew = event.canStartGrowUpEvent();
    if (isNew) {
        event.startGrowUpEvent();
    }
    refreshHub(*hub);
    if (isNew) {
        introduce(*hub, std::move(callback));
    } else {
        callback();
    }
}

} // namespace game
