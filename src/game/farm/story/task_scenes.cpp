#include "game/farm/story/task_scenes.h"

#include "engine/values/log.h"
#include "game/farm/story/speed_up_pop_up.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/story/tasks_action_viewer.h"
#include "game/farm/world/world_holder.h"
#include "game/scenes/game_scene.h"
#include "game/shops/buy_currency_routes.h"
#include "game/shops/coins_manager.h"

namespace game {

void onTimerClick(TimerInfo info) {
    TaskManager::refreshTimerInfo(info);
    if (info.finished) {
        continueTaskAnimation(*info.task, [](bool) {});
    } else {
        SpeedUpPopUp::createPopUp(*GameScene::activeScene(), info);
    }
}

// Coins are only spent when the scene can follow. While the player buys some, the timer may end or the
// task go on; then nothing is owed. The record says at once that the timer is over, so that nobody pays
// again when the game ends in the scene.
void speedUpTask(const TimerInfo& info, CallbackSuccess callback) {
    PurchaseReferer referer{RefererCategory::MapTasks, "MapTasks_SpeedUp"};
    EnsureEnoughCoinsRoute::ensureEnough(
        info.coinsToFinish, referer, [info, referer, callback](bool hasCoins) {
            TasksActionViewer* viewer = TasksActionViewer::Instance();
            std::optional<TimerInfo> now = TaskManager::Instance().getTaskTimer(*info.task);
            if (!hasCoins || !viewer || viewer->isPlaying() || !now) {
                callback(false);
                return;
            }
            if (!now->finished) {
                CoinsManager::Instance().useCoinsOffline(referer, info.coinsToFinish, [](bool) {});
                TaskManager::approveTask(info.task->taskId, TaskManager::ServerID_Timer, 0);
            }
            continueTaskAnimation(*info.task, [callback](bool isPlayed) {
                if (!isPlayed) {
                    logWarning("Animation failed");
                }
                callback(isPlayed);
            });
        });
}

void startTaskAnimation(const SerTask& task, CallbackSuccess callback) {
    TasksActionViewer* viewer = TasksActionViewer::Instance();
    viewer ? viewer->showTaskActions(task, callback) : callback(false);
}

void continueTaskAnimation(const SerTask& task, CallbackSuccess callback) {
    TasksActionViewer* viewer = TasksActionViewer::Instance();
    viewer ? viewer->continueTaskActionAfterTimer(task, callback) : callback(false);
}

void startCustomTaskAnimation(std::string_view id, CallbackSuccess callback) {
    const SerCustomTask* task = WorldHolder::Instance().tasks().getCustomTaskById(id);
    task ? startTaskAnimation(*task, callback) : callback(false);
}

} // namespace game
