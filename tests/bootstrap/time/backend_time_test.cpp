/*
 * Checks BackendTime, a moment that can be given and read by the player's clock or by the
 * server's. The manager knows how far the two are apart, and creating, comparing and storing a
 * time go through that difference. The calendar functions, in contrast, reckon with days and weeks
 * where the player is. Fixture helpers make such local times and turn them back into text.
 */
#include "bootstrap/time/backend_time.h"

#include "bootstrap/time/backend_time_manager.h"
#include "engine/values/log.h"
#include "framework/json/json_object.h"
#include "support/engine_test.h"

namespace bootstrap {
namespace {

using namespace std::chrono_literals;
using Time = BackendTime;
using Extensions = BackendTimeExtensions;
using std::chrono::Saturday;
using std::chrono::Sunday;
using std::chrono::Wednesday;

constexpr std::int64_t hour = 3'600'000;

class BackendTimeTest : public EngineTest {
public:
    // A day and an hour where the player is, in May 2026, whose 1st is a Friday and 31st a Sunday.
    static Time may(int day, int hours = 0) {
        return Time::createFromDeviceTime(std::chrono::local_days(2026y / std::chrono::May / day) +
                                          std::chrono::hours(hours));
    }
    static std::string text(Time time) {
        return TimeUtilsMS::getDateAndTimeString(time.asDeviceTime());
    }
};

TEST_F(BackendTimeTest, ComparesTheTwoClocks) {
    // No manager has been started yet, so the device's clock is taken as the right one.
    EXPECT_TRUE(Time::isTimeValid());
    EXPECT_EQ(Time::Now().asBackendTime(), clock.utcMilliseconds()) << "nobody knows better";

    BackendTimeManager::start();
    // From here on the server is one hour behind: 02:00 on the device is 01:00 there. Both ways of
    // creating that moment must give equal values and equal hashes.
    BackendTimeManager::Instance()->setBackendTime(clock.utcMilliseconds() - hour);
    Time device = Time::createFromDeviceTime(LocalTime(2h));
    Time backend = Time::createFromBackendTime(hour);
    EXPECT_EQ(device, backend);
    EXPECT_EQ(std::hash<Time>()(device), std::hash<Time>()(backend));
    EXPECT_LT(device, backend + 1);
    EXPECT_EQ(backend.asDeviceTime(), 2 * hour);

    EXPECT_EQ((Time::Unknown() + 5).asBackendTime(), 5);
    // Subtracting stops at Unknown, which counts as 0, and doesn't go below it.
    EXPECT_EQ(Time::createFromBackendTime(10) - 20, Time::Unknown());
    // An unknown time stays 0 on the device too; the hour between the clocks isn't added.
    EXPECT_EQ(Time::Unknown().asDeviceTime(), 0);

    LogCapture log;
    BackendTimeManager::Instance()->markTimeAsInvalid();
    // Reading an invalid time still works with the last difference, but leaves a line in the log.
    EXPECT_EQ(device.asBackendTime(), hour) << "the last that is known";
    EXPECT_EQ(log.count("[BackendTime] Reading time when it is invalid"), 1);
}

TEST_F(BackendTimeTest, IsKeptByTheServersClock) {
    BackendTimeManager::start();
    BackendTimeManager::Instance()->setBackendTime(clock.utcMilliseconds() - hour);
    Time now = Time::Now();
    JSONObject json;
    Extensions::set(json, "gift", now);
    KeyValueReaderBackendTime("gift").setValue(now);
    // The player sets his clock, and the server notices.
    clock.setUtcMilliseconds(clock.utcMilliseconds() + 5 * hour);
    // With T for the clock at the start, the server said T − 1 h. The device now shows T + 5 h and
    // the server is 6 h behind, which is T − 1 h again. What was stored must therefore still equal
    // Now(), though the device's clock has moved by five hours.
    BackendTimeManager::Instance()->setBackendTime(clock.utcMilliseconds() - 6 * hour);
    EXPECT_EQ(Extensions::getTime(json, "gift"), Time::Now());
    EXPECT_EQ(KeyValueReaderBackendTime("gift").value(), Time::Now());
    EXPECT_FALSE(Extensions::readTime("another").isTimeSet());
}

TEST_F(BackendTimeTest, KnowsThePlayersCalendar) {
    clock.setZoneSeconds(3 * 3600);
    struct Case {
        Time time;
        const char* expected;
    };
    // 13 May is a Wednesday. A day that already is the wanted weekday counts for both past and
    // next, and the hour is kept. Weeks run from Sunday to Saturday, so from the 13th Sunday is
    // the 10th, and from the 10th Saturday is the 16th. The start of a day lies slightly after
    // midnight: ten milliseconds less still show 00:00:00 of the same day.
    for (const Case& c : std::initializer_list<Case>{
             {Extensions::pastDayOfWeekTime(may(13, 7), Wednesday), "2026-05-13 07:00:00"},
             {Extensions::pastDayOfWeekTime(may(12, 7), Wednesday), "2026-05-06 07:00:00"},
             {Extensions::nextDayOfWeek(may(13, 7), Wednesday), "2026-05-13 07:00:00"},
             {Extensions::nextDayOfWeek(may(14, 7), Wednesday), "2026-05-20 07:00:00"},
             {Extensions::DayOnThisWeek(may(13, 7), Sunday), "2026-05-10 07:00:00"},
             {Extensions::DayOnThisWeek(may(10, 7), Saturday), "2026-05-16 07:00:00"},
             {Extensions::getDayStartTime(may(13, 7)) - 10, "2026-05-13 00:00:00"},
             {Extensions::getDayTime(may(13, 7), 18, 30), "2026-05-13 18:30:00"},
             {Extensions::getLasWeekdayOfMonth(may(13, 7), Sunday), "2026-05-31 00:00:00"},
             {Extensions::getLasWeekdayOfMonth(may(13, 7), Saturday), "2026-05-30 00:00:00"},
         }) {
        EXPECT_EQ(text(c.time), c.expected);
    }
    // One hour before the player's midnight, which is 20:00 UTC, so the next day has to be found
    // in his zone.
    clock.setUtcMilliseconds(may(13, 23).asDeviceTime());
    EXPECT_EQ(text(Time::deviceNextDayTime()), "2026-05-14 00:00:00");

    EXPECT_TRUE(Time::isSameDeviceDay(may(13), may(13, 23)));
    EXPECT_FALSE(Time::isSameDeviceDay(may(13, 23), may(14)));
    // Two unknown times have no day that they could share.
    EXPECT_FALSE(Time::isSameDeviceDay(Time::Unknown(), Time::Unknown()));
    // A day and a half counts as one day, and the other way round as −1, not −2.
    EXPECT_EQ(Extensions::getDaysSince(may(14, 12), may(13)), 1);
    EXPECT_EQ(Extensions::getDaysSince(may(13), may(14, 12)), -1);
    // The beginning itself is outside the range.
    EXPECT_FALSE(Extensions::inRange(may(13), may(13), may(14)));
    EXPECT_TRUE(Extensions::inRange(may(13, 1), may(13), may(14)));
}

} // namespace
} // namespace bootstrap
