#include "game/farm/story/unfinished_scene.h"

#include "framework/storage/key_value.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/story/tasks_action_viewer.h"
#include "game/farm/world/world_holder.h"
#include "game/player/api.h"
#include "game/player/player.h"

namespace game {

namespace {

constexpr const char* taskKey = "unfinishedScene.task";
constexpr const char* stepKey = "unfinishedScene.step";
constexpr const char* playerKey = "unfinishedScene.player";

} // namespace

void UnfinishedScene::remember(const SerTask& task, std::size_t nextStep) {
    KeyValue::writeInt(taskKey, task.taskId);
    KeyValue::writeInt(stepKey, static_cast<int>(nextStep));
    KeyValue::writeString(playerKey, Api::Instance().currentPlayer().playerId);
}

void UnfinishedScene::forget() { KeyValue::deleteKey(taskKey); }

void UnfinishedScene::miniRoute(GameScene& /*scene*/, MiniRouteParams& /*args*/,
                                CallbackVoid callback) {
    int taskId = KeyValue::readInt(taskKey);
    const SerTask* task = WorldHolder::Instance().tasks().getTaskById(taskId);
    TasksActionViewer* viewer = TasksActionViewer::Instance();
    bool isHis = KeyValue::readString(playerKey) == Api::Instance().currentPlayer().playerId;
    if (!task || !viewer || !isHis || !TaskManager::Instance().isTaskDone(taskId)) {
        callback();
        return;
    }
    viewer->showRestOfTask(*task, static_cast<std::size_t>(KeyValue::readInt(stepKey)),
                           [callback](bool isPlayed) {
                               if (!isPlayed) {
                                   callback();
                               }
                           });
}

} // namespace game
