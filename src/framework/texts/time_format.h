#pragma once

#include "framework/fwd.h"

#include <cstdint>
#include <string>

// Durations and amounts as players read them on timers, price rows and counters. The letters of the
// units are translated each time, so a change of language shows in the next text.

namespace framework {

enum class TimeFormatType {
    ShortTwoComponents,
    FullDigits,
    SingleComponent,
    SingleComponentSecondsOnly,
};

struct TimeFormat {
    // Two digits at least.
    static std::string formatDigit(std::int64_t value);
    // 05:07, and 01:02:03 from one hour on or if asked for.
    static std::string secondsToTime(std::int64_t total_seconds, bool show_hours);
};

struct TimeFormatMS : TimeFormat {
    static std::string millisecondsToTime(std::int64_t total_milliseconds, bool show_hours);
    // The two largest units, 1h 30m. The rest is dropped, never rounded.
    static std::string formatTime(std::int64_t totalMilliseconds);
    // The largest unit, 1h.
    static std::string formatTimeSingleComponent(std::int64_t totalMilliseconds);
    static std::string formatTimeSingleComponentSecondsOnly(std::int64_t totalMilliseconds);
    // 1.5h
    static std::string millisecondsToHours(std::int64_t milliseconds);
    static std::string format(std::int64_t miliseconds, TimeFormatType timeFormat);
};

struct NumbersFormat {
    // 1 234 567
    static std::string formatLongNumber(std::int64_t number);
};

} // namespace framework
