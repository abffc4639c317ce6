/*
 * Drives delayed calls and the signals for frames, seconds and pauses from one persistent
 * component. Calls for the next frame wait in a queue stamped with the frame number, which
 * onUpdate empties before it signals the frame. Timed calls run as routines hosted by a component,
 * this one or the caller's.
 */
#include "framework/time/each_second.h"

#include "engine/frame/clock.h"
#include "engine/values/log.h"
#include "framework/time/threads.h"
#include "framework/ui/persistent_component.h"

#include <exception>
#include <utility>

namespace framework {

namespace {

// The host isn't used in the body; it ties the wait to a component. The callback is taken by value
// because the routine outlives the call that starts it.
Task<> callAfter(Component& /*host*/, float length, CallbackVoid callback) {
    co_await seconds(length);
    callback();
}

} // namespace

EachSecond& EachSecond::Instance() { return persistentComponent<EachSecond>("[EachSecond]"); }

void EachSecond::onNextFrame(CallbackVoid callback) {
    Instance().nextFrameTasks_.push_back({gameClock().frameNumber(), std::move(callback)});
}

void EachSecond::waitSeconds(float afterSeconds, CallbackVoid callback) {
    callAfter(Instance(), afterSeconds, std::move(callback));
}

void EachSecond::waitSecondsInObject(Component& obj, float afterSeconds, CallbackVoid callback) {
    callAfter(obj, afterSeconds, std::move(callback));
}

void EachSecond::onStart() {
    repeat(*this, 1, 1, bind(this, &EachSecond::onEachSecond));
    // Listens to signalEachFrame, so callbacks from other threads get their turn only once this
    // component has started.
    UIThread::init(*this);
}

void EachSecond::onUpdate() {
    processNextFrameTasks();
    signalEachFrame.Invoke();
}

void EachSecond::processNextFrameTasks() {
    std::int64_t thisFrame = gameClock().frameNumber();
    // A callback queued while this loop runs carries the current frame number and waits for the
    // next frame, so the loop ends. Stamps grow along the queue, so looking at the front is
    // enough.
    while (!nextFrameTasks_.empty() && nextFrameTasks_.front().queuedIn < thisFrame) {
        CallbackVoid callback = std::move(nextFrameTasks_.front().callback);
        nextFrameTasks_.pop_front();
        try {
            callback();
        } catch (...) {
            logFailure(std::current_exception());
        }
    }
}

void EachSecond::onEachSecond() {
    signalEachSecond.Invoke();
    subjectEachSecond.emit();
}

void EachSecond::onApplicationPause(bool paused) {
    if (!paused) {
        signalOnResume.Invoke();
        return;
    }
    try {
        // A failure is caught here so that signalAfterPause still goes out.
        signalOnPause.Invoke();
    } catch (...) {
        logFailure(std::current_exception());
    }
    signalAfterPause.Invoke();
}

} // namespace framework
