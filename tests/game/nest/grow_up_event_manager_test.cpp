/*
 * These tests move a logged-in player of level 40 up through the levels and move a test clock on,
 * and check when a gift falls due, that it is paid once, and when the event may start again. The
 * helper takeGift goes the whole way of a gift: it asks for the number that is due, fetches that
 * gift and books it under its gift level. So a test has only to change the level or the clock
 * between two calls.
 */
#include "game/nest/grow_up_event_manager.h"

#include "framework/time/time_utils.h"
#include "game/nest/grow_up_event_gift_action.h"
#include "game/player/level_manager.h"

#include "game/shops/economy_fixture.h"
#include <numeric>

namespace game {
namespace {

class GrowUpEventManagerTest : public EconomyTest {
protected:
    GrowUpEventManagerTest() {
        logIn();
        reachLevel(40);
    }
    static GrowUpEventManager& nest() { return GrowUpEventManager::Instance(); }
    void reachLevel(int next) {
        // The list has one score for each level passed, so 39 entries make 40 the next level.
        // assign replaces the whole list, which lets a test go down again, as from 990 to 40.
        changePlayer(
            [=](Player& player) { player.level.assign(static_cast<std::size_t>(next - 1), 60); });
    }
    bool takeGift() {
        int number = nest().getGiftNumber();
        std::optional<BonusGift> gift = nest().getGrowUpEventGift(number);
        if (gift) {
            nest().scoreUpGrowUpEventGift(*gift, nest().getGiftLevel());
        }
        return gift.has_value();
    }
};

TEST_F(GrowUpEventManagerTest, BringsAGiftAfterTwoSixAndTwelveLevels) {
    EXPECT_FALSE(nest().isGrowUpEventNow());
    nest().startGrowUpEvent();
    std::vector<int> due;
    for (int level = 41; level <= 52; ++level) {
        EXPECT_TRUE(nest().isGrowUpEventNow());
        reachLevel(level);
        if (takeGift()) {
            due.push_back(level - 40);
        }
        EXPECT_FALSE(takeGift()) << "each once";
    }
    EXPECT_EQ(due, (std::vector{2, 6, 12}));
    EXPECT_FALSE(nest().isGrowUpEventNow());
    EXPECT_EQ(player().unlimitedLifesDuration, TimeUtilsMS::hours(6));
    EXPECT_EQ(std::accumulate(player().boosters.begin(), player().boosters.end(), 0), 5);
}

TEST_F(GrowUpEventManagerTest, LateGiftsComeOneAfterTheOther) {
    nest().startGrowUpEvent();
    reachLevel(46);
    EXPECT_EQ(nest().getGiftLevel(), 2);
    EXPECT_TRUE(takeGift());
    EXPECT_EQ(nest().getGiftLevel(), 6);
    EXPECT_TRUE(takeGift());
    EXPECT_EQ(nest().getGiftLevel(), 0);
    // No gift is due, so the level passed here is 0 and the booking must leave the lives as they
    // were.
    nest().scoreUpGrowUpEventGift(*nest().getGrowUpEventGift(2), nest().getGiftLevel());
    EXPECT_EQ(player().unlimitedLifesDuration, TimeUtilsMS::hours(3)) << "none was due";
}

TEST_F(GrowUpEventManagerTest, ComesAgainAfterSixDays) {
    for (auto [next, canStart] :
         {std::pair(34, false), std::pair(35, true), std::pair(989, true), std::pair(990, false)}) {
        reachLevel(next);
        EXPECT_EQ(nest().canStartGrowUpEvent(), canStart) << next;
    }
    reachLevel(40);
    nest().startGrowUpEvent();
    // The constants are in milliseconds and the clock takes seconds; this stops one millisecond
    // before the end.
    clock.pass(GrowUpEventManager::GROW_UP_EVENT_DURATION / 1000.0 - 0.001);
    EXPECT_TRUE(nest().isGrowUpEventNow());
    clock.pass(0.001);
    EXPECT_FALSE(nest().isGrowUpEventNow());
    clock.pass(GrowUpEventManager::GROW_UP_EVENT_INTERVAL / 1000.0 - 0.001);
    EXPECT_FALSE(nest().canStartGrowUpEvent());
    clock.pass(0.001);
    EXPECT_TRUE(nest().canStartGrowUpEvent());
}

} // namespace
} // namespace game
