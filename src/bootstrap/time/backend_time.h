#pragma once

#include "bootstrap/fwd.h"
#include "framework/storage/key_value.h"
#include "framework/time/time_utils.h"

#include <chrono>
#include <compare>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

// Moments that a player can't move by setting his device's clock: gifts of a day, pauses between
// videos, ends of events.
//
//     KeyValueReaderBackendTime lastGift("gift"); // kept between runs of the game
//     if (BackendTime::isTimeValid() && BackendTimeExtensions::isNewDaySince(lastGift.value())) {
//         lastGift.setValue(BackendTime::Now());
//         …
//     }
//
// The BackendTimeManager knows how far the device's clock is from the server's, and whether that can be
// trusted now. Without one both clocks are the device's.

namespace bootstrap {

enum class TimeMode { BackendTime, DeviceTime };

// A moment as one of the two clocks shows it, in milliseconds since the beginning of 1970. Two moments
// are compared by the server's clock, whichever they were read from.
class BackendTime {
public:
    // No time, before all others. It stays what it is on both clocks.
    BackendTime() = default;
    static BackendTime Unknown() { return {}; }

    static BackendTime Now();        // by the device's clock
    static BackendTime BackendNow(); // the same moment by the server's
    static BackendTime createFromBackendTime(std::int64_t timestamp) {
        return {TimeMode::BackendTime, timestamp};
    }
    static BackendTime createFromDeviceTime(LocalTime date) {
        return {TimeMode::DeviceTime, TimeUtilsMS::getTime(date)};
    }
    // The coming midnight where the player is.
    static BackendTime deviceNextDayTime();

    TimeMode mode() const { return mode_; }
    std::int64_t timestamp() const { return timestamp_; }
    bool isTimeSet() const { return timestamp_ > 0; }
    // Whether the two clocks can be compared now. Whoever does it all the same gets the last known
    // difference, and an error in the log.
    static bool isTimeValid();

    std::int64_t asBackendTime() const;
    std::int64_t asDeviceTime() const;
    // As the player's watch shows it.
    LocalTime toDeviceDate() const { return TimeUtilsMS::getLocalTime(asDeviceTime()); }

    // In milliseconds, below 0 when that time is later.
    std::int64_t timeSince(BackendTime time) const {
        return asBackendTime() - time.asBackendTime();
    }
    // Nothing is earlier than `Unknown`.
    friend BackendTime operator+(BackendTime time, std::int64_t milliseconds);
    friend BackendTime operator-(BackendTime time, std::int64_t milliseconds) {
        return time + -milliseconds;
    }
    friend std::strong_ordering operator<=>(BackendTime a, BackendTime b) {
        return a.asBackendTime() <=> b.asBackendTime();
    }
    friend bool operator==(BackendTime a, BackendTime b) { return (a <=> b) == 0; }

    // Whether the player lived both on one day. `Unknown` is on none.
    static bool isSameDeviceDay(BackendTime a, BackendTime b);

private:
    BackendTime(TimeMode mode, std::int64_t timestamp) : mode_(mode), timestamp_(timestamp) {}

    TimeMode mode_ = TimeMode::BackendTime;
    std::int64_t timestamp_ = 0;
};

// Stored moments, which are numbers by the server's clock, and the calendar, which is the player's own.
struct BackendTimeExtensions {
    // `Unknown` where there is none.
    static BackendTime getTime(const JSONObject& obj, std::string_view key);
    static void set(JSONObject& obj, std::string_view key, BackendTime value);
    static BackendTime readTime(std::string_view field) {
        return BackendTime::createFromBackendTime(KeyValue::readLong(field));
    }
    static BackendTime writeTime(std::string_view field, BackendTime time) {
        KeyValue::writeLong(field, time.asBackendTime());
        return time;
    }

    // The nearest such day before or after, at the same time of day; the same day if it is one.
    static BackendTime pastDayOfWeekTime(BackendTime time, std::chrono::weekday dayOfWeek);
    static BackendTime nextDayOfWeek(BackendTime time, std::chrono::weekday dayOfWeek);
    // In the same week, which begins on Sunday.
    static BackendTime DayOnThisWeek(BackendTime time, std::chrono::weekday dayOfWeek);
    // 10 ms after midnight, so that it lies on that day for every reader.
    static BackendTime getDayStartTime(BackendTime time);
    static BackendTime getDayTime(BackendTime time, int hour, int minute);
    // The last Saturday of its month, say, at midnight.
    static BackendTime getLasWeekdayOfMonth(BackendTime time, std::chrono::weekday day);

    // Between the two, neither of them included.
    static bool inRange(BackendTime timeToCheck, BackendTime minTime, BackendTime maxTime) {
        return minTime < timeToCheck && timeToCheck < maxTime;
    }
    // Whether the server has begun another day since then: for gifts of a day, since the player's own
    // midnight comes whenever he sets his clock to it.
    static bool isNewDaySince(BackendTime time);
    // Whole days from `timeTo` to `timeSince`, below 0 when that is earlier.
    static std::int32_t getDaysSince(BackendTime timeSince, BackendTime timeTo);
};

class KeyValueReaderBackendTime final : public KeyValueReader<BackendTime> {
public:
    using KeyValueReader::KeyValueReader;

private:
    BackendTime read(const std::string& key) override {
        return BackendTimeExtensions::readTime(key);
    }
    void write(const std::string& key, const BackendTime& newValue) override {
        BackendTimeExtensions::writeTime(key, newValue);
    }
};

} // namespace bootstrap

template <> struct std::hash<bootstrap::BackendTime> {
    std::size_t operator()(bootstrap::BackendTime time) const {
        return std::hash<std::int64_t>()(time.asBackendTime());
    }
};
