/*
 * Brings the player to the state just before one task of the story, opens the hub and plays the
 * task's scene there. playStoryScene finds the task and starts open, which goes on across frames;
 * once the hub is visible, playScene runs the animation. isPlaying is shared by them all: it lets
 * the reader press buttons and answers isStoryScenePlaying.
 */
#include "programs/preview/story_scene.h"

#include "engine/objects/object.h"
#include "framework/loading/loading_task_list.h"
#include "game/devtools/farm/farm_on_day.h"
#include "game/devtools/player/pressing_player.h"
#include "game/farm/map/building_timer.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/story/task_scenes.h"
#include "game/farm/world/world_holder.h"
#include "game/hub/choose_level_scene.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/scenes/widgets/gg_button.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

using namespace engine;
using namespace game;

namespace {

// Also false while the hub still loads, so false alone doesn't mean that the scene is over.
bool isPlaying = false;

// Those of the days before, and what stands above it in its own day.
void doTasksBefore(const SerTask& task) {
    const SerAllTasks& book = WorldHolder::Instance().tasks();
    int day = book.getTaskDay(task.taskId)->dayId;
    std::vector<CompletedTask> done = tasksDoneAfterDay(day);
    // Cuts the list from the task itself onwards: of a, b, task, c only a and b stay done.
    done.erase(std::ranges::find(done, task.taskId, &CompletedTask::taskId), done.end());
    Player& player = Api::Instance().playerBypassingActions();
    player.completedTasks = done;
    player.finishedDay = day - 1;
    player.level.assign(500, 1000);
    TaskManager::Instance().init();
}

Task<> playScene(ChooseLevelScene& hub, const SerTask& task) {
    while (!hub.isFullyVisible()) {
        co_await nextFrame();
    }
    hub.noNextTaskPopUp = true;
    // Set before the animation starts, since its callbacks are what clears it.
    isPlaying = true;
    startTaskAnimation(task, [&task](bool) {
        // A task without a timer ends here. One with a timer is approved first and then has a
        // second part, and only the end of that clears the flag.
        if (!TaskManager::Instance().getTaskTimer(task)) {
            isPlaying = false;
            return;
        }
        TaskManager::approveTask(task.taskId, TaskManager::ServerID_Timer, 0); // its time is over
        continueTaskAnimation(task, [](bool) { isPlaying = false; });
    });
}

Task<> open(const SerTask* task) {
    Task<> loading = goToFarmDay(0);
    co_await loading;
    doTasksBefore(*task);
    ChooseLevelScene::Params params;
    // Captures the pointer by value, as the route runs after this coroutine has moved on. The task
    // itself must stay where it is in the world's book until the scene ends.
    params.customRoute = [task](ChooseLevelScene& hub) { playScene(hub, *task); };
    framework::LoadingTaskExecutor::execute(ChooseLevelScene::getLoadingTask(params));
    auto& reader = Object::create("reader").add<PressingPlayer>();
    reader.object().keepThroughScenes();
    reader.pause = 1;
    reader.mayPress = [](const GGButton& button) {
        // Neither ends he a walk by a tap, nor does he mind how long something takes.
        return isPlaying && button.object().name() != "stage" &&
               !button.object().findInParents<BuildingTimer>();
    };
}

} // namespace

void playStoryScene(int taskId) {
    WorldHolder& farm = WorldHolder::Instance();
    farm.loadWorld({}, farm.isDebug());
    const SerTask* task = farm.tasks().getTaskById(taskId);
    // An unknown id is refused before anything is opened.
    if (!task) {
        throw std::invalid_argument(fmt::format("The story has no task {}", taskId));
    }
    open(task);
}

bool isStoryScenePlaying() { return isPlaying; }
