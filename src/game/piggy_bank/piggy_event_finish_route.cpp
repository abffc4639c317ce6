/*
 * Shows the piggy bank's pop-up when the player is in the hub and a reward is pending, and
 * otherwise lets the route go on at once. miniRoute only drops its arguments and passes on to
 * startRoute, which can also be called directly. The callback runs in both cases, but after the
 * pop-up it waits for the closing.
 */
#include "game/piggy_bank/piggy_event_finish_route.h"

#include "engine/frame/task.h"
#include "framework/signals/awaitable_callback.h"
#include "game/hub/choose_level_scene.h"
#include "game/piggy_bank/piggy_event_manager.h"
#include "game/piggy_bank/piggy_event_pop_up.h"

namespace game {

namespace {

Task<> openBank(GameScene& scene, CallbackVoid callback) {
    // It lives in the coroutine's frame, so it is still there when the pop-up reports back.
    AwaitableCallback<bool> closed;
    PiggyEventPopUp::createPopUp(scene, 0, closed);
    co_await closed;
    callback();
}

} // namespace

void PiggyEventFinishRoute::miniRoute(GameScene& scene, MiniRouteParams& /*args*/,
                                      CallbackVoid callback) {
    startRoute(scene, std::move(callback));
}

void PiggyEventFinishRoute::startRoute(GameScene& scene, CallbackVoid callback) {
    // The manager is asked only once the scene has proved to be the hub.
    if (dynamic_cast<ChooseLevelScene*>(&scene) &&
        PiggyEventManager::Instance().hasValidPendingReward()) {
        openBank(scene, std::move(callback));
    } else {
        callback();
    }
}

} // namespace game
