#pragma once

#include "engine/frame/task.h"
#include "framework/signals/callbacks.h"

namespace framework {

// What all loading of the process together may take of one frame, so that the loading screen goes
// on moving: 40 milliseconds, counted from the first question in that frame. Long routines ask
// between two pieces of their work:
//
//     for (const Building& building : buildings) {
//         draw(building);
//         co_await LoadingTimer::makeAPause();
//     }
class LoadingTimer {
    struct PauseBreak : decltype(nextFrame()) {
        void await_resume() const { resetTime(); }
    };
    struct PauseIfNeeded : PauseBreak {
        bool await_ready() const { return !isTimeForPause(); }
    };

public:
    static bool isTimeForPause();
    // Waits for the next frame and its fresh budget; only if this frame's is spent.
    static PauseBreak getPauseBreak() { return {}; }
    static PauseIfNeeded makeAPause() { return {}; }

    // At most once in a frame.
    static void resetTime();
    static void onNextFrame(CallbackVoid callback);
};

} // namespace framework
