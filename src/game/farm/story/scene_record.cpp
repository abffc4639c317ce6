/*
 * Notes in the player's saved state how far a scene has come while it plays. begin binds the task,
 * beginStep and approve then move the noted place forward, and end drops the note and forces the
 * pending actions into storage. The task isn't owned, and a kept record follows that pointer, so
 * begin has to come first.
 */
#include "game/farm/story/scene_record.h"

#include "game/farm/story/prize_for_task_action.h"
#include "game/farm/story/task_book.h"
#include "game/farm/story/task_manager.h"
#include "game/farm/story/unfinished_scene.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"

namespace game {

namespace {

bool hasPrize(const SerTask& task) {
    const CompletedTask* record = Api::Instance().currentPlayer().getCompletedTaskById(task.taskId);
    return record && record->coinsPrize > 0;
}

} // namespace

void SceneRecord::begin(const SerTask& task, bool isKept) {
    task_ = &task;
    step_.reset();
    isKept_ = isKept;
    // Read before approve can add the prize, so it tells of an earlier play and stays the same for
    // this whole scene.
    hadPrize_ = hasPrize(task);
}

void SceneRecord::beginStep(std::size_t step) {
    step_ = step;
    rememberPlace(step);
}

// A task that counts as done isn't played again. So its prize comes with that, also when the game ends before
// the scene has told of it.
void SceneRecord::approve(int serverId, std::int64_t duration) const {
    if (!isKept_) {
        return;
    }
    TaskManager::approveTask(task_->taskId, serverId, duration);
    const SerTaskAction* gift = task_->findAction(TaskActionType::GivePrize);
    // The timer state brings no prize yet, and coins already in the record aren't given twice.
    if (gift && serverId != TaskManager::ServerID_Timer && !hasPrize(*task_)) {
        PrizeForTaskAction prize;
        prize.taskId = task_->taskId;
        prize.coins = gift->prizeCoins();
        ApiPendingActions::Instance().addAction(prize);
    }
    // The current step has done its work by now, so the place is the one after it: approved in
    // step 3, 4 is remembered.
    if (step_) {
        rememberPlace(*step_ + 1);
    }
}

void SceneRecord::rememberPlace(std::size_t step) const {
    if (isKept_ && TaskManager::Instance().isTaskDone(task_->taskId)) {
        UnfinishedScene::remember(*task_, step);
    }
}

void SceneRecord::end() {
    UnfinishedScene::forget();
    ApiPendingActions::Instance().forceSaveToStorage();
}

} // namespace game
