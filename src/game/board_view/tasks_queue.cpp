#include "game/board_view/tasks_queue.h"

#include "engine/values/log.h"
#include "match3/board/timeline/state_id.h"

#include <utility>

namespace game {

void TasksQueue::addStateChange(const Shared<StateChange>& change) {
    pendingStates[change->startTime].push_back(change);
}

void TasksQueue::startTasks() {
    for (auto& [delay, states] : std::exchange(pendingStates, {})) {
        tween->delayTime(static_cast<float>(delay) * StateChange::FrameTime,
                         [self = weak_from_this(), states = std::move(states)] {
                             if (auto queue = self.lock()) {
                                 queue->play(states);
                             }
                         });
    }
}

void TasksQueue::stop() { isStopped_ = true; }

// The end marker stops nothing: what cells don't wait for, such as flying coins, may come later. Nor
// does an effect that fails, or the player could never move again.
void TasksQueue::play(const StateChanges& states) {
    if (isStopped_) {
        return;
    }
    for (const Shared<StateChange>& change : states) {
        try {
            if (change->newState == SystemStates::AnimationEnd) {
                taskHasEnded();
            } else {
                onStateChangeStart(*change);
            }
        } catch (...) {
            logFailure(std::current_exception());
        }
    }
}

void TasksQueue::taskHasEnded() {
    pendingStates.clear();
    if (animation_end_callback) {
        animation_end_callback();
    }
}

} // namespace game
