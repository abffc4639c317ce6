/*
 * Converts moments between the device's clock and the server's by the one difference that the
 * manager holds, and does calendar arithmetic on the device's local date. A moment keeps the clock
 * it was read from and is converted on demand, so the answer depends on the difference at the time
 * of asking. Stored values and sums are on the server's clock.
 */
#include "bootstrap/time/backend_time.h"

#include "bootstrap/time/backend_time_manager.h"
#include "engine/values/log.h"
#include "framework/json/json_object.h"

#include <algorithm>

namespace bootstrap {

namespace {

using std::chrono::days;
using std::chrono::floor;
using std::chrono::local_days;
using std::chrono::weekday;
using std::chrono::year_month_day;

local_days dayOf(BackendTime time) { return floor<days>(time.toDeviceDate()); }

// How much later the device's clock shows the same moment.
std::int64_t deviceIsAhead() {
    if (!BackendTime::isTimeValid()) {
        logError("[BackendTime] Reading time when it is invalid");
    }
    std::shared_ptr<BackendTimeManager> manager = BackendTimeManager::Instance();
    return manager ? manager->backendTimeToDeviceTime.value() : 0;
}

BackendTime sameTimeAfter(BackendTime time, days passed) {
    return BackendTime::createFromDeviceTime(time.toDeviceDate() + passed);
}

} // namespace

BackendTime BackendTime::Now() { return {TimeMode::DeviceTime, TimeUtilsMS::DeviceNow()}; }

// Converted here and now, so `timestamp` is already the server's number; `isNewDaySince` relies on
// that.
BackendTime BackendTime::BackendNow() { return createFromBackendTime(Now().asBackendTime()); }

BackendTime BackendTime::deviceNextDayTime() {
    return createFromDeviceTime(dayOf(Now()) + days(1));
}

bool BackendTime::isTimeValid() {
    std::shared_ptr<BackendTimeManager> manager = BackendTimeManager::Instance();
    return !manager || manager->isTimeValid();
}

// If the device shows 10000 while the server shows 7000, the difference is 3000 and a device time
// of 10000 becomes 7000. 0 is passed through, or `Unknown` would turn into a real or negative
// moment.
std::int64_t BackendTime::asBackendTime() const {
    return timestamp_ == 0 || mode_ == TimeMode::BackendTime ? timestamp_
                                                             : timestamp_ - deviceIsAhead();
}

std::int64_t BackendTime::asDeviceTime() const {
    return timestamp_ == 0 || mode_ == TimeMode::DeviceTime ? timestamp_
                                                            : timestamp_ + deviceIsAhead();
}

// Held at 0: 1000 - 5000 gives 0, which counts as no time.
BackendTime operator+(BackendTime time, std::int64_t milliseconds) {
    return BackendTime::createFromBackendTime(
        std::max<std::int64_t>(time.asBackendTime() + milliseconds, 0));
}

bool BackendTime::isSameDeviceDay(BackendTime a, BackendTime b) {
    return a.isTimeSet() && b.isTimeSet() && dayOf(a) == dayOf(b);
}

BackendTime BackendTimeExtensions::getTime(const JSONObject& obj, std::string_view key) {
    return BackendTime::createFromBackendTime(obj.getLong(key));
}

void BackendTimeExtensions::set(JSONObject& obj, std::string_view key, BackendTime value) {
    obj.set(key, value.asBackendTime());
}

// Weekdays subtract modulo 7, giving 0 to 6 days. From a Wednesday, Monday lies 2 days back and
// Friday 5.
BackendTime BackendTimeExtensions::pastDayOfWeekTime(BackendTime time, weekday dayOfWeek) {
    return sameTimeAfter(time, -(weekday(dayOf(time)) - dayOfWeek));
}

BackendTime BackendTimeExtensions::nextDayOfWeek(BackendTime time, weekday dayOfWeek) {
    return sameTimeAfter(time, dayOfWeek - weekday(dayOf(time)));
}

// Both distances from Sunday are 0 to 6, so their difference may be negative: from a Wednesday,
// Monday is 1 - 3 = -2 days and Saturday 6 - 3 = 3.
BackendTime BackendTimeExtensions::DayOnThisWeek(BackendTime time, weekday dayOfWeek) {
    days sinceSunday = weekday(dayOf(time)) - std::chrono::Sunday;
    return sameTimeAfter(time, (dayOfWeek - std::chrono::Sunday) - sinceSunday);
}

BackendTime BackendTimeExtensions::getDayStartTime(BackendTime time) {
    return BackendTime::createFromDeviceTime(dayOf(time) + std::chrono::milliseconds(10));
}

BackendTime BackendTimeExtensions::getDayTime(BackendTime time, int hour, int minute) {
    return BackendTime::createFromDeviceTime(dayOf(time) + std::chrono::hours(hour) +
                                             std::chrono::minutes(minute));
}

BackendTime BackendTimeExtensions::getLasWeekdayOfMonth(BackendTime time, weekday day) {
    year_month_day date(dayOf(time));
    return BackendTime::createFromDeviceTime(
        local_days(date.year() / date.month() / day[std::chrono::last]));
}

// Division numbers the days since 1970, so the day changes at midnight UTC: 86399999 is in day 0
// and 86400000 in day 1. `Unknown` falls in day 0.
bool BackendTimeExtensions::isNewDaySince(BackendTime time) {
    constexpr std::int64_t day = TimeUtilsMS::days(1);
    return BackendTime::BackendNow().timestamp() / day > time.asBackendTime() / day;
}

// Division cuts towards zero: 36 hours give 1, -23 hours give 0.
std::int32_t BackendTimeExtensions::getDaysSince(BackendTime timeSince, BackendTime timeTo) {
    return static_cast<std::int32_t>(timeSince.timeSince(timeTo) / TimeUtilsMS::days(1));
}

} // namespace bootstrap
