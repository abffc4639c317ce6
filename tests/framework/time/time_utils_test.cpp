/*
 * Checks how timestamps in milliseconds are written as dates, turned into local or UTC dates and
 * back, and read from the clock. Each test sets the zone or the time of the fake clock first, so
 * the results don't depend on the machine.
 */
#include "framework/time/time_utils.h"

#include "engine/values/log.h"
#include "support/engine_test.h"

namespace framework {
namespace {

class TimeUtilsTest : public EngineTest {};

TEST_F(TimeUtilsTest, WritesDatesAsThePlayersWatchShowsThem) {
    struct Case {
        int zoneHours;
        std::int64_t time;
        std::string written;
    };
    // The zone can move the date across a year: 0 at one hour west falls in 1969. The last case
    // ends in 999 ms, which are cut off and not rounded up.
    for (const Case& c : std::initializer_list<Case>{
             {0, 1'000, "1970-01-01 00:00:01"},
             {3, 0, "1970-01-01 03:00:00"},
             {-1, 0, "1969-12-31 23:00:00"},
             {0, 1'709'190'300'999, "2024-02-29 07:05:00"},
         }) {
        clock.setZoneSeconds(c.zoneHours * 3600);
        EXPECT_EQ(TimeUtilsMS::getDateAndTimeString(c.time), c.written);
        EXPECT_EQ(TimeUtilsMS::getDateString(c.time), c.written.substr(0, 10));
    }
}

TEST_F(TimeUtilsTest, TellsLocalDatesFromThoseInUtc) {
    clock.setZoneSeconds(7200);
    std::int64_t time = 1'709'190'300'999;
    EXPECT_EQ(TimeUtilsMS::getTime(TimeUtilsMS::timestampToDateTime(time)), time);
    LocalTime watch{std::chrono::milliseconds(time)};
    // A watch two hours ahead of UTC shows this time 7'200'000 ms early.
    EXPECT_EQ(TimeUtilsMS::getTime(watch), time - 7'200'000);
}

TEST_F(TimeUtilsTest, TheClockIsTheDevicesWithADevelopersCorrection) {
    LogCapture log;
    clock.setUtcMilliseconds(5'000);
    TimeUtilsMS::setDebugAdjustTime(60'000);
    TimeUtilsMS::testTimeAdjustment().setValue(7);
    TimeUtilsMS::setBackendTimeOnly(true);
    // 5'000 of the clock and 60'000 of correction; the 7 leaves no trace. Now() logs that it is
    // forbidden but still answers.
    EXPECT_EQ(TimeUtilsMS::Now(), 65'000);
    EXPECT_EQ(TimeUtilsMS::DeviceNow(), 65'000);
    EXPECT_EQ(log.count("TimeUtilsMS.Now is forbidden"), 1);
}

} // namespace
} // namespace framework
