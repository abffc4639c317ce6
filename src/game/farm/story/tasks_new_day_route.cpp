#include "game/farm/story/tasks_new_day_route.h"

#include "engine/frame/task.h"
#include "framework/signals/awaitable_callback.h"
#include "game/farm/map/night.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/people/world_heros_controller.h"
#include "game/farm/story/complete_day_pop_up.h"
#include "game/farm/story/finish_day_action.h"
#include "game/farm/story/new_day_pop_up.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/story/task_scenes.h"
#include "game/farm/story/tasks_action_viewer.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/prize_flight.h"

#include <string_view>

namespace game {

namespace {

// Between two days the book may tell something besides.
Task<bool> play(std::string_view customTask) {
    AwaitableCallback<bool> told;
    startCustomTaskAnimation(customTask, told);
    return told.Wait();
}

void goToBed() {
    if (TasksActionViewer* viewer = TasksActionViewer::Instance()) {
        Night::fall(*viewer->worldRenderer);
        viewer->worldRenderer->heroesController().hideAllHeroes();
    }
}

// Who went home in the evening comes out in the morning's scene, if it was played.
void getUp(bool isMorningTold) {
    if (TasksActionViewer* viewer = TasksActionViewer::Instance()) {
        WorldHerosController& heroes = viewer->worldRenderer->heroesController();
        if (!isMorningTold) {
            heroes.initMainHero();
        }
        heroes.showAllHeroes();
    }
}

// The gift belongs to the player when he has taken it. If its pop-up goes in another way, the day is
// completed anew the next time, with the same gift.
Task<> completeDay(Ref<GameScene> scene, NewDayInfo info, CallbackVoid callback) {
    Task<bool> evening = play("special-endday-start");
    co_await evening;
    if (!scene) {
        co_return;
    }
    goToBed();
    Task<bool> giving = CompleteDayPopUp::show(*scene, info.finishDayAction->gift);
    bool isTaken = co_await giving;
    Night::end();
    bool isMorningTold = false;
    if (isTaken && scene) {
        TaskManager::Instance().finishDay(info);
        Task<> landing = PrizeFlight::untilLanded(*scene);
        co_await landing;
        Task<bool> greeting = NewDayPopUp::show(*scene, *info.newDay);
        co_await greeting;
        Task<bool> morning = play("special-endday-end");
        isMorningTold = co_await morning;
    }
    if (scene) {
        getUp(isMorningTold);
    }
    callback();
}

} // namespace

void TasksNewDayRoute::route(GameScene& scene, CallbackVoid callback) {
    if (std::optional<NewDayInfo> info = TaskManager::Instance().getNewDayInfo()) {
        completeDay(&scene, *info, std::move(callback));
    } else {
        callback();
    }
}

} // namespace game
