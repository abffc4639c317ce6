/*
 * Turns durations and numbers into short texts, either as digits with colons or as counts with
 * translated unit letters. The unit forms share inUnits, which walks a table of units from days
 * down to seconds; the digit forms share secondsToTime. Divisions drop the remainder, so a timer
 * shows 59 seconds for 59,999 milliseconds.
 */
#include "framework/texts/time_format.h"

#include "framework/texts/translation.h"

#include <algorithm>
#include <array>

#include <fmt/format.h>

namespace framework {

namespace {

struct Unit {
    std::int64_t milliseconds;
    const char* key;
};
// From the largest to the smallest: inUnits takes the first unit that fits and moves on to smaller
// ones, and uses the last for durations under a second.
constexpr std::array units{Unit{86'400'000, "d"}, Unit{3'600'000, "h"}, Unit{60'000, "m"},
                           Unit{1'000, "s"}};

std::string inUnit(std::int64_t count, const Unit& unit) {
    return std::to_string(count) + Translation::_(unit.key);
}

// The largest unit that the duration fills, and as many of the next ones as wanted.
std::string inUnits(std::int64_t milliseconds, int components) {
    milliseconds = std::max<std::int64_t>(milliseconds, 0);
    auto unit = std::ranges::find_if(
        units, [&](const Unit& candidate) { return milliseconds >= candidate.milliseconds; });
    if (unit == units.end()) {
        return inUnit(0, units.back());
    }
    std::string text = inUnit(milliseconds / unit->milliseconds, *unit);
    // A unit of zero is left out but still counts as a component. With two components 5,400,000
    // gives "1h 30m", while a day and 30 minutes gives just "1d", because the empty hours used up
    // the second place.
    while (--components > 0 && unit + 1 != units.end()) {
        milliseconds %= unit->milliseconds;
        ++unit;
        if (milliseconds >= unit->milliseconds) {
            text += " " + inUnit(milliseconds / unit->milliseconds, *unit);
        }
    }
    return text;
}

} // namespace

std::string TimeFormat::formatDigit(std::int64_t value) {
    return (value > 9 ? "" : "0") + std::to_string(value);
}

// Hours aren't wrapped into days, so 90,000 seconds read as 25:00:00. Negative totals show as
// zero.
std::string TimeFormat::secondsToTime(std::int64_t total_seconds, bool show_hours) {
    std::int64_t seconds = std::max<std::int64_t>(total_seconds, 0);
    std::string text = formatDigit(seconds / 60 % 60) + ":" + formatDigit(seconds % 60);
    return seconds >= 3600 || show_hours ? formatDigit(seconds / 3600) + ":" + text : text;
}

std::string TimeFormatMS::millisecondsToTime(std::int64_t total_milliseconds, bool show_hours) {
    return secondsToTime(total_milliseconds / 1000, show_hours);
}

std::string TimeFormatMS::formatTime(std::int64_t totalMilliseconds) {
    return inUnits(totalMilliseconds, 2);
}

std::string TimeFormatMS::formatTimeSingleComponent(std::int64_t totalMilliseconds) {
    return inUnits(totalMilliseconds, 1);
}

// Has no unit letter and, unlike the other unit forms, no lower limit: -5,000 gives "-5".
std::string TimeFormatMS::formatTimeSingleComponentSecondsOnly(std::int64_t totalMilliseconds) {
    return std::to_string(totalMilliseconds / 1000);
}

// Up to 15 significant digits without trailing zeros: 5,400,000 gives 1.5h and 600,000 gives
// 0.166666666666667h.
std::string TimeFormatMS::millisecondsToHours(std::int64_t milliseconds) {
    return fmt::format("{:.15g}{}", static_cast<double>(milliseconds) / 3'600'000,
                       Translation::_("h"));
}

std::string TimeFormatMS::format(std::int64_t miliseconds, TimeFormatType timeFormat) {
    switch (timeFormat) {
    case TimeFormatType::FullDigits:
        return millisecondsToTime(miliseconds, false);
    case TimeFormatType::SingleComponent:
        return formatTimeSingleComponent(miliseconds);
    case TimeFormatType::SingleComponentSecondsOnly:
        return formatTimeSingleComponentSecondsOnly(miliseconds);
    default:
        return formatTime(miliseconds);
    }
}

std::string NumbersFormat::formatLongNumber(std::int64_t number) {
    std::string text = std::to_string(number);
    // Keeps the sign out of the grouping, or -123 would become "- 123".
    std::size_t first = number < 0 ? 1 : 0;
    // Goes from the right, so an inserted space doesn't shift the places still to come: 1234567
    // becomes "1234 567", then "1 234 567".
    for (std::size_t at = text.size(); at > first + 3;) {
        text.insert(at -= 3, " ");
    }
    return text;
}

} // namespace framework
