#include "window/frame_watch.h"

#include "engine/frame/clock.h"
#include "engine/values/log.h"

#include <fmt/format.h>

#include <ctime>
#include <utility>

namespace engine {

namespace {

// Without the time in which other programs had the processor.
double computed() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

} // namespace

void FrameWatch::begin() {
    parts_.clear();
    start_ = last_ = gameClock().realTime();
    computed_ = computed();
}

void FrameWatch::lap(const char* part) {
    if (slow_ > 0) {
        double now = gameClock().realTime();
        parts_ += fmt::format(", {} {:.1f}", part, (now - std::exchange(last_, now)) * 1000);
    }
}

void FrameWatch::end() const {
    double took = (last_ - start_) * 1000;
    if (slow_ > 0 && took >= slow_) {
        logInfo(fmt::format("[Frame] {} at {:.2f} s took {:.1f} ms{}; {:.1f} on the processor",
                            gameClock().frameNumber(), start_, took, parts_,
                            (computed() - computed_) * 1000));
    }
}

} // namespace engine
