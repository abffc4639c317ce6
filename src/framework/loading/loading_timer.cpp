/*
 * Keeps one time budget for each frame, shared by the whole process: the first question in a frame
 * stores its number and time, and later ones measure from there.
 */
#include "framework/loading/loading_timer.h"

#include "engine/frame/clock.h"
#include "engine/values/process_value.h"
#include "framework/time/each_second.h"

#include <cstdint>

namespace framework {

namespace {

constexpr double secondsForLoading = 0.040;

struct Budget {
    std::int64_t frame = -1;
    double start = 0;
};
ProcessValue<Budget> budget;

} // namespace

void LoadingTimer::resetTime() {
    if (budget->frame != gameClock().frameNumber()) {
        *budget = {gameClock().frameNumber(), gameClock().stopwatch()};
    }
}

bool LoadingTimer::isTimeForPause() {
    resetTime();
    return gameClock().stopwatch() - budget->start >= secondsForLoading;
}

void LoadingTimer::onNextFrame(CallbackVoid callback) {
    if (!callback) {
        return;
    }
    EachSecond::onNextFrame([callback = std::move(callback)] {
        // Stamped before the callback, so that its own work counts against the new frame.
        resetTime();
        callback();
    });
}

} // namespace framework
