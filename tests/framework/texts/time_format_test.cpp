/*
 * Checks how durations in milliseconds and large numbers are written for display. Each duration
 * goes through four forms: up to two units, the largest unit alone, a clock that shows hours only
 * from one hour on, and a clock that shows them for each value. Parts of a second are cut off, not
 * rounded.
 */
#include "framework/texts/time_format.h"

#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace framework {
namespace {

class TimeFormatTest : public EngineTest {};

TEST_F(TimeFormatTest, WritesDurations) {
    struct Case {
        std::int64_t milliseconds;
        const char *two, *one, *clock, *clockWithHours;
    };
    // The second unit is the one right below the first and is left out at zero: 3'601'000 is 1h 0m
    // 1s and gives "1h", not "1h 1s". The clocks know no days, so 90'061'000 shows 25 hours.
    // Negative durations count as zero.
    for (const Case& c : std::initializer_list<Case>{
             {0, "0s", "0s", "00:00", "00:00:00"},
             {999, "0s", "0s", "00:00", "00:00:00"},
             {60'000, "1m", "1m", "01:00", "00:01:00"},
             {90'000, "1m 30s", "1m", "01:30", "00:01:30"},
             {3'599'999, "59m 59s", "59m", "59:59", "00:59:59"},
             {3'600'000, "1h", "1h", "01:00:00", "01:00:00"},
             {3'601'000, "1h", "1h", "01:00:01", "01:00:01"},
             {3'661'000, "1h 1m", "1h", "01:01:01", "01:01:01"},
             {86'399'999, "23h 59m", "23h", "23:59:59", "23:59:59"},
             {86'400'000, "1d", "1d", "24:00:00", "24:00:00"},
             {86'460'000, "1d", "1d", "24:01:00", "24:01:00"},
             {90'061'000, "1d 1h", "1d", "25:01:01", "25:01:01"},
             {360'000'000, "4d 4h", "4d", "100:00:00", "100:00:00"},
             {-5'000, "0s", "0s", "00:00", "00:00:00"},
         }) {
        SCOPED_TRACE(c.milliseconds);
        EXPECT_EQ(TimeFormatMS::formatTime(c.milliseconds), c.two);
        EXPECT_EQ(TimeFormatMS::formatTimeSingleComponent(c.milliseconds), c.one);
        EXPECT_EQ(TimeFormatMS::millisecondsToTime(c.milliseconds, false), c.clock);
        EXPECT_EQ(TimeFormatMS::millisecondsToTime(c.milliseconds, true), c.clockWithHours);
    }
    EXPECT_EQ(TimeFormatMS::millisecondsToHours(5'400'000), "1.5h");
    // This form has no unit letter, and 45'999 is cut to 45.
    EXPECT_EQ(TimeFormatMS::format(45'999, TimeFormatType::SingleComponentSecondsOnly), "45");
}

TEST_F(TimeFormatTest, GroupsThousands) {
    // Groups of three are counted from the right without the sign, so -999 gets no space and -1234
    // gets one.
    for (auto [number, text] : std::initializer_list<std::pair<std::int64_t, const char*>>{
             {0, "0"},
             {999, "999"},
             {-999, "-999"},
             {1000, "1 000"},
             {-1234, "-1 234"},
             {2147483647, "2 147 483 647"},
         }) {
        EXPECT_EQ(NumbersFormat::formatLongNumber(number), text);
    }
}

} // namespace
} // namespace framework
