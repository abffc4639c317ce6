#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// A task brought coins.
struct PrizeForTaskAction : PendingAction {
    int taskId = 0;
    int coins = 0;

    PrizeForTaskAction() : PendingAction({.type = 10, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("taskId", taskId);
        data("coins", coins);
    }
    void change(Player& player) const override {
        CompletedTask* task = player.getCompletedTaskById(taskId);
        if (!task) {
            task = &player.completedTasks.emplace_back(
                CompletedTask{.taskId = taskId, .serverId = CompletedTask::Done});
        }
        if (task->coinsPrize == 0) {
            task->coinsPrize = coins;
            CoinsPendingActionUtils::addCoins(player, coins);
        }
    }
};

} // namespace game
