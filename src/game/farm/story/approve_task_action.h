#pragma once

#include "game/player/pending_action.h"
#include "game/player/player.h"

#include <cstdint>

namespace game {

// A task of the quest line got as far as its server id says, and perhaps a timer runs.
struct ApproveTaskAction : PendingAction {
    int taskId = 0;
    int serverId = 0;
    std::int64_t timerDuration = 0;

    ApproveTaskAction() : PendingAction({.type = 2, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("taskId", taskId);
        data("serverId", serverId);
        data("duration", timerDuration);
    }
    void change(Player& player) const override {
        CompletedTask* task = player.getCompletedTaskById(taskId);
        if (!task) {
            task = &player.completedTasks.emplace_back(CompletedTask{.taskId = taskId});
        }
        if (task->isDone() && serverId < CompletedTask::Done) {
            return; // he has finished it on another device, which this one didn't know
        }
        task->serverId = serverId;
        task->endTime = actionTime + timerDuration;
    }
};

} // namespace game
