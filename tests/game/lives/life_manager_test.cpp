/*
 * Checks how lives are spent, how they come back with time and how unlimited ones replace them,
 * all on a clock that the tests move by hand. wait() moves the clock and then sends the signal of
 * each second, after which the tests read the count and the time to the next life. A new start of
 * the game is played by restart() followed by init(). The last test compares long random runs with
 * a small count of its own.
 */
#include "game/lives/life_manager.h"

#include "engine/services/files.h"
#include "engine/services/preferences.h"
#include "framework/time/each_second.h"
#include "framework/time/time_utils.h"
#include "game/shops/economy_fixture.h"

#include <random>

namespace game {
namespace {

class LifeManagerTest : public EconomyTest {
protected:
    LifeManagerTest() { lives().init(); }
    static LifeManager& lives() { return LifeManager::Instance(); }
    static std::int64_t now() { return TimeUtilsMS::Now(); }

    // Sends one signal however long the wait was, so the manager has to make up for several lives
    // at once. A wait of 0 only sends the signal.
    void wait(std::int64_t milliseconds) {
        clock.pass(static_cast<double>(milliseconds) / 1000);
        EachSecond::Instance().signalEachSecond.Invoke();
    }
    void use(int count) {
        while (count-- > 0) {
            EXPECT_TRUE(lives().useLife());
        }
    }
    // Changes the player's data and sends one signal without letting time pass, so that the
    // manager can take notice.
    void giveUnlimitedLives(std::int64_t start, std::int64_t duration) {
        changePlayer([=](Player& changed) {
            changed.unlimitedLifesStartTime = start;
            changed.unlimitedLifesDuration = duration;
        });
        wait(0);
    }
};

TEST_F(LifeManagerTest, ALifeComesBackEveryHalfHour) {
    use(2);
    EXPECT_EQ(lives().lifeQuantity(), 3);
    // A life is due only when the time has passed, not at the very moment: the count is still 3
    // here and 4 a millisecond later. That millisecond already counts towards the next life.
    wait(LifeManager::AddLifeEvery);
    EXPECT_EQ(lives().lifeQuantity(), 3);
    wait(1);
    EXPECT_EQ(lives().lifeQuantity(), 4);
    EXPECT_EQ(lives().timeToNext(), LifeManager::AddLifeEvery - 1);
    lives().returnLife();
    EXPECT_TRUE(lives().isFullLife());
    EXPECT_EQ(lives().timeToNext(), 0);
    lives().returnLife();
    EXPECT_EQ(lives().lifeQuantity(), 5);
}

TEST_F(LifeManagerTest, UnlimitedLivesCostNothingForADayAtMost) {
    use(5);
    EXPECT_FALSE(lives().useLife());
    // The period would start a minute from now, so it grants nothing yet.
    giveUnlimitedLives(now() + 60'000, 3'600'000); // from a clock that goes wrong
    EXPECT_FALSE(lives().canStartLevel());

    giveUnlimitedLives(now(), TimeUtilsMS::hours(30));
    EXPECT_TRUE(lives().isUnlimitedLives());
    use(10);
    int changes = 0;
    lives().signalOnLifeQuantityChanged.AddListener([&](int) { ++changes; });
    wait(1'000);
    EXPECT_EQ(changes, 0) << "and nobody is disturbed by them";
    // Together with the second before, this is one millisecond short of 24 hours. Thirty were
    // given, but the period ends after a day, and with full lives although none were left before.
    wait(TimeUtilsMS::hours(24) - 1'001);
    EXPECT_TRUE(lives().isUnlimitedLives());
    EXPECT_EQ(lives().timeToNext(), 1);
    wait(1);
    EXPECT_EQ(lives().lifeQuantity(), 5);
}

TEST_F(LifeManagerTest, AreFullAfterUnlimitedOnesAlsoWhenTheGameIsKilled) {
    auto files = std::make_shared<MemoryFiles>();
    // Builds the preferences anew from the files, so whatever was not written to them is lost, as
    // when the game is killed.
    auto readDisk = [&] {
        platform().preferences = std::make_shared<Preferences>(files, "preferences");
    };
    readDisk();
    use(4);
    // The test saves only here, with one life left. The five at the end must not depend on a
    // regular exit.
    platform().preferences->save();
    giveUnlimitedLives(now(), 60'000);
    wait(60'000);
    readDisk();
    restart();
    lives().init();
    EXPECT_EQ(lives().lifeQuantity(), 5);
}

TEST_F(LifeManagerTest, AClockThatWasSetRightAgainDelaysTheNextLifeByHalfAnHourAtMost) {
    std::int64_t right = now();
    // The life is used on a clock 400 days ahead. Once the clock is right again, the wait must not
    // include those days.
    clock.setUtcMilliseconds(right + TimeUtilsMS::days(400));
    use(1);
    clock.setUtcMilliseconds(right);
    wait(0);
    EXPECT_EQ(lives().timeToNext(), LifeManager::AddLifeEvery);
}

// A week in which the player plays, pauses, ends the game and sets the clock, beside a count that
// knows nothing but the rules.
TEST_F(LifeManagerTest, CountsRightThroughAWeek) {
    // Fixed seeds make each run repeatable, and the trace names the one that failed.
    for (unsigned seed = 1; seed <= 20; ++seed) {
        SCOPED_TRACE(seed);
        std::mt19937 random(seed);
        auto below = [&](std::int64_t end) {
            return std::uniform_int_distribution<std::int64_t>(0, end - 1)(random);
        };
        lives().makeLivesFull();
        int expected = 5;
        // Holds a moment, not a duration, and has meaning only while lives are missing.
        std::int64_t due = 0; // of the next life
        std::int64_t end = now() + TimeUtilsMS::days(7);
        // Some turns set the clock back, so the end of the week may be slow to come; the limit on
        // turns ends the loop anyway.
        for (int turns = 0; now() < end && turns < 5000; ++turns) {
            switch (below(8)) {
            case 0:
                restart();
                lives().init();
                break;
            case 1:
                clock.setUtcMilliseconds(now() - below(TimeUtilsMS::hours(3)));
                break;
            case 2:
                lives().returnLife();
                due = expected >= 4 ? 0 : due;
                expected = std::min(expected + 1, 5);
                break;
            case 3:
            case 4:
                wait(below(TimeUtilsMS::hours(2)));
                break;
            default:
                EXPECT_EQ(lives().useLife(), expected > 0);
                if (expected > 0) {
                    // The timer starts when the first of five lives is used. Further uses leave it
                    // running as it is.
                    due = expected == 5 ? now() + LifeManager::AddLifeEvery : due;
                    --expected;
                }
            }
            wait(0);
            // After the clock was set back, the next life may lie too far ahead and is drawn in to
            // one period from now.
            due = std::min(due, now() + LifeManager::AddLifeEvery);
            // Gives back one life for each period that has passed. With 3 lives and the next due
            // at minute 30, minute 61 brings two, for 30 and 60. At exactly minute 60 the second
            // is still missing.
            for (; expected < 5 && due < now(); due += LifeManager::AddLifeEvery) {
                ++expected;
            }
            ASSERT_EQ(lives().lifeQuantity(), expected) << "turn " << turns;
            if (expected < 5) {
                ASSERT_EQ(lives().timeToNext(), due - now());
            }
        }
    }
}

} // namespace
} // namespace game
