#pragma once

#include "engine/frame/task.h"
#include "engine/objects/component.h"
#include "framework/signals/callbacks.h"
#include "framework/signals/signals.h"
#include "framework/signals/subjects.h"

#include <cstdint>
#include <deque>

namespace framework {

// The game's clock and the host of everything that must outlive a scene. It is made on first use
// and stays for the life of the process, on an object that others may hang components on.
//
// All its times are game time, which stands still while the application is paused.
class EachSecond final : public Component {
public:
    static EachSecond& Instance();

    // Runs once in the next frame, in the order of these calls; a failure is logged.
    static void onNextFrame(CallbackVoid callback);
    static void waitSeconds(float afterSeconds, CallbackVoid callback);
    // Forgotten when the component's object is destroyed or deactivated before the time is up.
    static void waitSecondsInObject(Component& obj, float afterSeconds, CallbackVoid callback);
    // Calls back at once: our games have no splash screen to wait for.
    static void onSplashScreenGone(CallbackVoid callback) { callback(); }
    // Lets the routine go on whatever becomes of the scene, also the member of a component there: it
    // ends with the driver.
    static void startCoroutine(Task<> routine) { routine.moveTo(Instance()); }

    SignalVoid signalEachSecond;
    Subject<> subjectEachSecond;
    // After the calls of onNextFrame.
    SignalVoid signalEachFrame;

    SignalVoid signalOnPause;
    SignalVoid signalOnResume;
    // When all listeners of signalOnPause have been called, or one of them has failed. The system
    // may end a paused game without a further word, so storage is saved here.
    SignalVoid signalAfterPause;

private:
    struct Call {
        std::int64_t queuedIn;
        CallbackVoid callback;
    };

    void onStart() override;
    void onUpdate() override;
    void onApplicationPause(bool paused) override;
    void onEachSecond();
    void processNextFrameTasks();

    std::deque<Call> nextFrameTasks_;
};

} // namespace framework
