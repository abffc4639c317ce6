#include "game/farm/story/tasks_new_day_route.h"

#include "engine/frame/task.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/people/world_heros_controller.h"
#include "game/farm/story/complete_day_pop_up.h"
#include "game/farm/story/new_day_pop_up.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/story/task_scenes.h"
#include "game/farm/story/tasks_action_viewer.h"
#include "game/scenes/game_scene.h"

namespace game {

namespace {

Task<bool> play(std::string_view customTask) {
    TaskSource<bool> source;
    startCustomTaskAnimation(customTask, [source](bool success) { source.complete(success); });
    return source.task();
}

void showPeople(bool areShown) {
    if (TasksActionViewer* viewer = TasksActionViewer::Instance()) {
        WorldHerosController& people = viewer->worldRenderer->heroesController();
        areShown ? people.showAllHeroes() : people.hideAllHeroes();
    }
}

// The gift belongs to the player when he has taken it. If its pop-up goes in another way, the day is
// completed anew the next time.
Task<> completeDay(Ref<GameScene> scene, NewDayInfo info, CallbackVoid callback) {
    Task<bool> evening = play("special-endday-start");
    co_await evening;
    if (!scene) {
        co_return;
    }
    showPeople(false);
    Task<bool> giving = CompleteDayPopUp::show(*scene, info.finishDayAction.gift);
    bool isTaken = co_await giving;
    if (isTaken && scene) {
        TaskManager::Instance().finishDay(info);
        Task<bool> greeting = NewDayPopUp::show(*scene);
        co_await greeting;
        if (scene) {
            Task<bool> morning = play("special-endday-end");
            co_await morning;
        }
    }
    showPeople(true);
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
