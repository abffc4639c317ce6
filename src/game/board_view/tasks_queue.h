#pragma once

#include "engine/values/ref.h"
#include "framework/signals/callbacks.h"
#include "framework/tweens/tween_manager.h"
#include "game/board_view/fwd.h"
#include "match3/board/timeline/state_change.h"

#include <functional>
#include <map>
#include <memory>

namespace game {

// Plays the records of a move, each at its time. They come in any order; those of one time form a
// group, and each group is one delayed call of the view.
class TasksQueue : public std::enable_shared_from_this<TasksQueue> {
public:
    using StartStateChange = std::function<void(const StateChange&)>;

    explicit TasksQueue(Ref<UTweenManager> tween) : tween(tween) {}

    CallbackVoid animation_end_callback;
    StartStateChange onStateChangeStart;

    void addStateChange(const Shared<StateChange>& change);
    // All times count from this call; what is due at once comes in the next frame.
    void startTasks();
    // Forgets all that is still to come, with its end.
    void stop();

private:
    void play(const StateChanges& states);
    void taskHasEnded();

    Ref<UTweenManager> tween;
    std::map<int, StateChanges> pendingStates;
    bool isStopped_ = false;
};

} // namespace game
