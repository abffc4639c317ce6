/*
 * Starts a path of prizes from the hub and tells the player about it. The route asks the manager
 * to start the event; if it does, announce plays a task animation, then a pop-up asks whether to
 * set out. A yes opens the path's scene, and each other outcome hands control back through the
 * callback.
 */
#include "game/path/bonus_event_start_route.h"

#include "engine/frame/task.h"
#include "engine/values/log.h"
#include "framework/signals/awaitable_callback.h"
#include "game/farm/story/task_scenes.h"
#include "game/hub/choose_level_scene.h"
#include "game/path/bonus_collection_manager.h"
#include "game/path/bonus_collection_scene.h"
#include "game/path/bonus_level_info_pop_up.h"

namespace game {

namespace {

constexpr const char* BONUS_TASK_NAME = "special-bonuscollection";

Task<> announce(ChooseLevelScene& hub, CallbackVoid callback) {
    AwaitableCallback<bool> told;
    startCustomTaskAnimation(BONUS_TASK_NAME, told);
    bool isTold = co_await told;
    // Set before the result is looked at, so it holds for the hub even when the animation failed.
    hub.noNextTaskPopUp = true;
    if (!isTold) {
        logError("Custom task wasn't done");
        callback();
        co_return;
    }
    Task<bool> asking = BonusLevelInfoPopUp::createPopUp(hub);
    if (co_await asking) {
        // The callback isn't called here: the player leaves for another scene, and the chain of
        // routes isn't continued.
        BonusCollectionScene::openScene({});
    } else {
        callback();
    }
}

} // namespace

void BonusEventStartRoute::miniRoute(GameScene& scene, MiniRouteParams& /*args*/,
                                     CallbackVoid callback) {
    auto* hub = dynamic_cast<ChooseLevelScene*>(&scene);
    // The order matters: startEvent is called only when the scene is the hub, so no event begins
    // where it can't be announced.
    if (hub && BonusCollectionManager::Instance().startEvent()) {
        announce(*hub, std::move(callback));
    } else {
        callback();
    }
}

} // namespace game
