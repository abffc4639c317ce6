/*
 * Checks when the game may rely on the time the server told and when it has to ask again.
 * BackendTimeManager gets that time through setBackendTime() and doubts it after long pauses or
 * jumps of the player's clock, unless checks are switched off for a while. Two results are
 * compared: BackendTime::isTimeValid() and the subject isBackendTimeUpdateRequired. They are not
 * opposites, since a time can be invalid without an update being required.
 */
#include "bootstrap/time/backend_time_manager.h"

#include "bootstrap/host/game_pause_resume.h"
#include "bootstrap/time/backend_time.h"
#include "engine/values/log.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace bootstrap {
namespace {

using testing::ElementsAre;
using Manager = BackendTimeManager;

class BackendTimeManagerTest : public EngineTest {
public:
    BackendTimeManagerTest() { Manager::start(); }
    static Manager& manager() { return *Manager::Instance(); }

    static constexpr double minute = 60;
    void away(double seconds) {
        pauseApplication(true);
        clock.pass(seconds);
        pauseApplication(false);
    }
    // An hour behind the player's clock, so the two can't be mixed up.
    void serverTells() { manager().setBackendTime(clock.utcMilliseconds() - 3'600'000); }
};

TEST_F(BackendTimeManagerTest, TrustsTheServersTimeOverShortPausesOnly) {
    struct Case {
        const char* life;
        std::function<void()> lived;
        bool isValid;
        bool isUpdateRequired;
    };
    // The limit is five minutes and still included: 300 seconds are trusted, 300.001 are not. In
    // the background the time is invalid, but an update is asked for no earlier than on the
    // return.
    for (const Case& c : std::initializer_list<Case>{
             {"stays", [] {}, true, false},
             {"is in the background", [] { pauseApplication(true); }, false, false},
             {"away for 5 minutes", [&] { away(5 * minute); }, true, false},
             {"a moment longer", [&] { away(5 * minute + 0.001); }, false, true},
             {"away for an hour, and the server answers",
              [&] {
                  away(60 * minute);
                  serverTells();
              },
              true, false},
             {"away for an hour, and for a minute before the server answers",
              [&] {
                  away(60 * minute);
                  // A short pause doesn't repair what the long one before has broken; that takes
                  // the server's answer.
                  away(1 * minute);
              },
              false, true},
             {"his clock was set back meanwhile",
              [&] {
                  pauseApplication(true);
                  // A single millisecond backwards is enough, however short the pause was.
                  clock.setUtcMilliseconds(clock.utcMilliseconds() - 1);
                  pauseApplication(false);
              },
              false, true},
             {"his clock was set while he plays",
              [&] {
                  clock.setUtcMilliseconds(clock.utcMilliseconds() + 86'400'000);
                  // No pause is involved here. The jump of a day is noticed in the next frame.
                  step();
              },
              false, true},
             {"two videos at once, one of them over",
              [&] {
                  Manager::pauseTimeChecks();
                  Manager::pauseTimeChecks();
                  // Pauses of the checks are counted. One of the two is still open, so the hour
                  // away isn't held against him.
                  Manager::resumeTimeChecks();
                  away(60 * minute);
              },
              true, false},
             {"a video, and then he leaves",
              [&] {
                  Manager::pauseTimeChecks();
                  away(1 * minute);
                  Manager::resumeTimeChecks();
                  // The checks are back on, so this absence counts in full.
                  away(60 * minute);
              },
              false, true},
             {"a video was over twice",
              [&] {
                  // A resume without a pause must not push the count below zero, or the pause that
                  // follows would only bring it back to zero and the hour would be checked.
                  Manager::resumeTimeChecks();
                  Manager::pauseTimeChecks();
                  away(60 * minute);
              },
              true, false},
             {"in the store",
              [&] {
                  Manager::doNotCheckTimeNextResume();
                  away(60 * minute);
              },
              true, false},
             {"in the store, and then he leaves",
              [&] {
                  Manager::doNotCheckTimeNextResume();
                  away(60 * minute);
                  // The exemption was used up by the return before this one.
                  away(60 * minute);
              },
              false, true},
             {"the game doubts", [&] { manager().markTimeAsInvalid(); }, false, false},
             {"the game doubts before a short pause",
              [&] {
                  manager().markTimeAsInvalid();
                  // This doubt came without a required update, so a return after a short pause
                  // makes the time valid again.
                  away(1 * minute);
              },
              true, false},
             {"a tester wants each pause checked",
              [&] {
                  Manager::debugImmediateReload().setValue(true);
                  // The debug switch goes before this large minimum: even a millisecond away
                  // requires an update.
                  Manager::setMinimumPauseTimeTillBackendUpdate(1'000'000);
                  away(0.001);
              },
              false, true},
         }) {
        SCOPED_TRACE(c.life);
        LogCapture log;
        // Every case needs a fresh manager. A pause of the checks left open by one case would
        // otherwise excuse the absences in the next.
        Manager::start();
        EXPECT_FALSE(BackendTime::isTimeValid()) << "nobody has told it the time yet";
        // A short pause can't make a time valid that was never told.
        away(1 * minute);
        EXPECT_FALSE(BackendTime::isTimeValid());
        serverTells();
        c.lived();
        EXPECT_EQ(BackendTime::isTimeValid(), c.isValid);
        EXPECT_EQ(manager().isBackendTimeUpdateRequired.value(), c.isUpdateRequired);
        // One case ends in the background, and the next has to begin in the foreground.
        pauseApplication(false);
    }
    Manager::startWithoutBackend();
    // Without a backend there is nobody to ask, so even an hour away leaves the time valid.
    away(60 * minute);
    EXPECT_TRUE(BackendTime::isTimeValid());
}

TEST_F(BackendTimeManagerTest, WhoeverHearsThatTheTimeIsValidReadsTheRightOne) {
    LogCapture log;
    std::vector<std::int64_t> heard;
    GlobalSubjectContext always;
    manager().isBackendTimeUpdateRequired.subscribe(
        always, Delegate<bool>([&](bool isRequired) {
            if (!isRequired) {
                // Read from inside the notification, so the new time has to be stored before the
                // subject changes.
                heard.push_back(BackendTime::BackendNow().timestamp());
            }
        }));
    // Listeners to the resume must find the time already checked: the 1 second away is judged
    // before they are called.
    GamePauseResume::onGameResume().subscribe(always,
                                              [&] { heard.push_back(BackendTime::isTimeValid()); });
    manager().setBackendTime(5'000);
    away(1);
    EXPECT_THAT(heard, ElementsAre(5'000, true));
}

} // namespace
} // namespace bootstrap
