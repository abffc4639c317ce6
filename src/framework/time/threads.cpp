/*
 * Moves work to the thread pool and brings callbacks back to the main thread. A callback passes
 * through callOnMainThread into actionQueued; the driver's frame signal then starts a routine that
 * works the queue off. Results of pool work take the same way back.
 */
#include "framework/time/threads.h"

#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/time/each_second.h"

#include <atomic>
#include <vector>

namespace framework {

namespace {

// Callbacks from other threads are put here by the engine, on the main thread.
ProcessValue<std::vector<CallbackVoid>> actionQueued;
// Atomic because isUiThread may be asked from another thread. Until init it holds the id of no
// thread.
std::atomic<std::thread::id> uiThreadId;

Task<> processAsyncTasksInQueue(Component& /*executor*/) {
    co_await nextFrame();
    // Takes the whole queue and runs one callback a frame, so the third of three runs two frames
    // after the first. A callback that arrives meanwhile goes to another routine and may run
    // before that third one.
    for (const CallbackVoid& callback : std::exchange(*actionQueued, {})) {
        try {
            callback();
        } catch (...) {
            logFailure(std::current_exception());
        }
        co_await nextFrame();
    }
}

Task<> executeAndReport(CallbackVoid task, SeparateThread::Callback callback) {
    Task<> work = runOnPool(std::move(task));
    std::exception_ptr failure;
    try {
        co_await work;
    } catch (...) {
        failure = std::current_exception();
    }
    // The failure is null when the task succeeded.
    UIThread::switchToUiThread([callback, failure] { callback(failure); });
}

} // namespace

void UIThread::init(EachSecond& driver) {
    uiThreadId = getThreadId();
    driver.signalEachFrame.AddListener([&driver] {
        if (!actionQueued->empty()) {
            processAsyncTasksInQueue(driver);
        }
    });
}

void UIThread::switchToUiThread(CallbackVoid callback) {
    callOnMainThread([callback = std::move(callback)] {
        actionQueued->push_back(callback);
        // Makes the driver if there is none yet, since its start registers the listener that
        // empties the queue.
        EachSecond::Instance(); // runs it
    });
}

bool UIThread::isUiThread() { return getThreadId() == uiThreadId; }

void SeparateThread::executeInSeparateThread(CallbackVoid task, Callback callback) {
    executeAndReport(std::move(task), std::move(callback));
}

Task<> SeparateThread::executeInSeparateThreadAndWait(CallbackVoid task, Callback callback) {
    TaskSource<> reported;
    executeInSeparateThread(std::move(task), [callback, reported](std::exception_ptr failure) {
        // Completed before the callback, so a callback that throws doesn't leave the waiting side
        // hanging. The returned task ends normally even after a failure, which only the callback
        // gets to see.
        reported.complete();
        callback(failure);
    });
    return reported.task();
}

Task<> SeparateThread::executeInSeparateThreadAndWait(CallbackVoid task) {
    return executeInSeparateThreadAndWait(std::move(task), [](std::exception_ptr failure) {
        if (failure) {
            logFailure(failure);
        }
    });
}

} // namespace framework
