#pragma once

#include "engine/frame/thread_pool.h"
#include "framework/signals/callbacks.h"

#include <exception>
#include <thread>
#include <utility>

// The bridges between the main thread, to which the game's state and all engine objects belong, and
// every other.

namespace framework {

class EachSecond;

// The main thread's queue.
class UIThread {
public:
    // Runs the callback in a later frame, also when called on the main thread itself. May be called
    // on any thread. Callbacks that arrive together run one in each frame, in their order, so that
    // a burst of answers costs no stutter. A failure is logged.
    static void switchToUiThread(CallbackVoid callback);

    static bool isUiThread();
    // Of the thread that asks.
    static std::thread::id getThreadId() { return std::this_thread::get_id(); }

    // The driver's side.
    static void init(EachSecond& driver);
};

// Work on a thread of the pool, which must own all that it touches.
class SeparateThread {
public:
    // Receives the work's failure, or null.
    using Callback = Delegate<std::exception_ptr>;

    // The callback comes through the main thread's queue.
    static void executeInSeparateThread(CallbackVoid task, Callback callback);
    // Done once the callback has been called. Without one, a failure is logged.
    static Task<> executeInSeparateThreadAndWait(CallbackVoid task, Callback callback);
    static Task<> executeInSeparateThreadAndWait(CallbackVoid task);

    // The task has the action's result or failure, without the queue's delay.
    template <class Action> static auto runOnThreadPool(Action action) {
        return runOnPool(std::move(action));
    }
};

} // namespace framework
