#pragma once

#include "engine/values/text.h"
#include "framework/storage/key_value.h"

#include <chrono>
#include <cstdint>
#include <string>

namespace framework {

// A date with its time, in UTC or as the player's watch shows it. Both are numbers of milliseconds,
// whose calendar date is std::chrono::year_month_day(floor<days>(time)).
using UtcTime = std::chrono::sys_time<std::chrono::milliseconds>;
using LocalTime = std::chrono::local_time<std::chrono::milliseconds>;

// Every moment in the game is a number of milliseconds since the beginning of 1970 in UTC, and
// every duration a number of milliseconds. The clock is the device's, which the player can set:
// what the server says was turned into device time when it arrived.
class TimeUtilsMS {
public:
    static std::int64_t Now();
    static std::int64_t DeviceNow();

    static UtcTime timestampToDateTime(std::int64_t timestampMilliseconds);
    static LocalTime getLocalTime(std::int64_t timestampMilliseconds);
    static std::int64_t getTime(UtcTime date) { return date.time_since_epoch().count(); }
    static std::int64_t getTime(LocalTime date);

    // Local: 2024-02-29, and 2024-02-29 07:05:00.
    static std::string getDateString(std::int64_t timestampMilliseconds);
    static std::string getDateAndTimeString(std::int64_t timestampMilliseconds);

    static constexpr std::int64_t days(std::int64_t d) { return d * 86'400'000; }
    static constexpr std::int64_t hours(std::int64_t h) { return h * 3'600'000; }
    static constexpr std::int64_t minutes(std::int64_t m) { return m * 60'000; }
    static constexpr std::int64_t hoursToMs(std::int32_t h) { return hours(h); }

    // Developers' settings. The first two are forgotten when the game ends.
    static std::int64_t debugAdjustTime(); // added to the clock
    static void setDebugAdjustTime(std::int64_t milliseconds);
    static bool BackendTimeOnly(); // lets `Now` complain of its callers
    static void setBackendTimeOnly(bool only);
    static GameTestReaderInt& testTimeAdjustment(); // kept, but not added to the clock
};

struct LocalServer {
    // The host of a developer's own server; nothing unless a build names one.
    static OptionalText getServerUrl() { return std::nullopt; }
};

} // namespace framework
