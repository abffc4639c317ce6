#pragma once

#include "bootstrap/fwd.h"
#include "engine/frame/task.h"
#include "framework/signals/callbacks.h"

namespace bootstrap {

// Calls in the next frame, when everybody has heard of what happens in this one.
struct Later {
    static void run(CallbackVoid fn) { runAsync(std::move(fn)); }
    static Task<> runAsync(CallbackVoid fn) {
        co_await nextFrame();
        if (fn) {
            fn();
        }
    }
};

} // namespace bootstrap
