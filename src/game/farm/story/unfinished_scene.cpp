/*
 * Keeps track of how far a scene has played, so that a later launch can show the rest. Each
 * reached step adds a small record with the player, the task and the step to a stored journal, and
 * only the newest one counts. The launch step checks that record against the current player and
 * the task's state, then either hands it to the viewer or lets the launch go on.
 */
#include "game/farm/story/unfinished_scene.h"

#include "engine/values/process_value.h"
#include "framework/json/json_object.h"
#include "framework/storage/secured_key_value.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/story/tasks_action_viewer.h"
#include "game/farm/world/world_holder.h"
#include "game/player/api.h"
#include "game/player/player.h"

namespace game {

namespace {

// A line for each step that a scene has reached: the game may end without a word, and a line more is a
// small write on another thread.
struct Journal {
    SecuredJournal steps = SecuredKeyValue::journal("unfinishedScene");
};
ProcessValue<Journal> journal;

} // namespace

void UnfinishedScene::remember(const SerTask& task, std::size_t nextStep) {
    JSONObject place;
    place.set("player", Api::Instance().currentPlayer().playerId);
    place.set("task", task.taskId);
    place.set("step", static_cast<int>(nextStep));
    journal->steps.add(place.ToString());
}

void UnfinishedScene::forget() { journal->steps.clear(); }

void UnfinishedScene::miniRoute(GameScene& /*scene*/, MiniRouteParams& /*args*/,
                                CallbackVoid callback) {
    // Records are added at the end, so the last one is the furthest step. After forget() there is
    // none, and the checks below run on an empty object.
    std::vector<std::string> steps = journal->steps.read();
    JSONObject place = steps.empty() ? JSONObject() : JSONObject(steps.back());
    int taskId = place.getInt("task");
    const SerTask* task = WorldHolder::Instance().tasks().getTaskById(taskId);
    TasksActionViewer* viewer = TasksActionViewer::Instance();
    bool isHis = place.getText("player") == Api::Instance().currentPlayer().playerId;
    // A record that doesn't fit is passed over but stays in the journal, so it can still serve
    // when its own player is back.
    if (!task || !viewer || !isHis || !TaskManager::Instance().isTaskDone(taskId)) {
        callback();
        return;
    }
    viewer->showRestOfTask(*task, static_cast<std::size_t>(place.getInt("step")),
                           [callback](bool isPlayed) {
                               if (!isPlayed) {
                                   callback();
                               }
                           });
}

} // namespace game
