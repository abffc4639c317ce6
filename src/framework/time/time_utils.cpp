/*
 * Gives the game its clock and turns millisecond timestamps into local calendar dates and back.
 * The time is the game clock's UTC plus an offset from the settings, which sit in one shared
 * process value. Text is made from the local conversion, which asks the clock for the zone's
 * offset at the very moment being shown.
 */
#include "framework/time/time_utils.h"

#include "engine/frame/clock.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"

#include <fmt/format.h>

namespace framework {

namespace {

struct Settings {
    std::int64_t debugAdjustTime = 0;
    bool backendTimeOnly = false;
    GameTestReaderInt testTimeAdjustment{"debug.timeAdjustment"};
};
ProcessValue<Settings> settings;

// Added to UTC to get local time, so it is positive where clocks are ahead: two hours ahead gives
// 7,200,000.
std::int64_t zoneMilliseconds(std::int64_t utc) { return gameClock().zoneSeconds(utc) * 1000; }

} // namespace

std::int64_t TimeUtilsMS::DeviceNow() {
    return gameClock().utcMilliseconds() + settings->debugAdjustTime;
}

std::int64_t TimeUtilsMS::Now() {
    if (settings->backendTimeOnly) {
        // Only a complaint: the caller still gets the device time.
        logError("TimeUtilsMS.Now is forbidden use TimeUtilsMS.DeviceNow or BackendTime");
    }
    return DeviceNow();
}

UtcTime TimeUtilsMS::timestampToDateTime(std::int64_t timestampMilliseconds) {
    return UtcTime(std::chrono::milliseconds(timestampMilliseconds));
}

std::int64_t TimeUtilsMS::getTime(LocalTime date) {
    // The zone's offset depends on the moment that is looked for; the first guess misses it by a
    // few hours at most, the second only inside the hour that a change of the clocks skips or
    // repeats.
    std::int64_t local = date.time_since_epoch().count();
    // Say the clocks go from one to two hours ahead at 01:00 UTC. Local 01:30, read as UTC, falls
    // after the change, so the guess is 23:30 of the day before; the offset there is one hour,
    // which gives the right 00:30.
    std::int64_t guess = local - zoneMilliseconds(local);
    return local - zoneMilliseconds(guess);
}

LocalTime TimeUtilsMS::getLocalTime(std::int64_t timestampMilliseconds) {
    return LocalTime(
        std::chrono::milliseconds(timestampMilliseconds + zoneMilliseconds(timestampMilliseconds)));
}

std::string TimeUtilsMS::getDateString(std::int64_t timestampMilliseconds) {
    return getDateAndTimeString(timestampMilliseconds).substr(0, 10);
}

std::string TimeUtilsMS::getDateAndTimeString(std::int64_t timestampMilliseconds) {
    LocalTime time = getLocalTime(timestampMilliseconds);
    // Floor rounds towards the past, so moments before 1970 keep their day: local -1 ms is
    // 1969-12-31 23:59:59.
    auto day = std::chrono::floor<std::chrono::days>(time);
    std::chrono::year_month_day date(day);
    std::chrono::hh_mm_ss clock(std::chrono::floor<std::chrono::seconds>(time) - day);
    return fmt::format("{:04}-{:02}-{:02} {:02}:{:02}:{:02}", int(date.year()),
                       unsigned(date.month()), unsigned(date.day()), clock.hours().count(),
                       clock.minutes().count(), clock.seconds().count());
}

std::int64_t TimeUtilsMS::debugAdjustTime() { return settings->debugAdjustTime; }
void TimeUtilsMS::setDebugAdjustTime(std::int64_t milliseconds) {
    settings->debugAdjustTime = milliseconds;
}
bool TimeUtilsMS::BackendTimeOnly() { return settings->backendTimeOnly; }
void TimeUtilsMS::setBackendTimeOnly(bool only) { settings->backendTimeOnly = only; }
GameTestReaderInt& TimeUtilsMS::testTimeAdjustment() { return settings->testTimeAdjustment; }

} // namespace framework
