#pragma once

#include "engine/frame/task.h"
#include "framework/tweens/tween_manager.h"

#include <functional>

// Tween actions for coroutines.

namespace framework {

// Starts a chain and waits for its first action: true when that has come to its end, false when it
// was stopped. An immediate action has no end to wait for.
Task<bool> runActionAsync(UTweenManager& tween, Ref<UTweenable> node, UTweenActionPtr action,
                          int actionTag = 0);

// Plays a new action at each beat, until one is stopped or the node or manager has gone. Beats are
// the multiples of the interval on the game's clock, so that all who have the same interval keep
// time with each other. When it is called off, the running action still plays to its end, and the
// task fails with Cancelled.
Task<> repeatActionWithInterval(Ref<UTweenManager> tween, Ref<UTweenable> node, float interval,
                                std::function<UTweenActionPtr()> action,
                                Cancellation cancellation = {});

// The node of a component's object, made if there is none.
UTweenable& getTweenNode(Component& script);

} // namespace framework
