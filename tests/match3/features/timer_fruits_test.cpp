/*
 * Tests pieces that count down with the moves of the player. The fixture puts timers with a chosen
 * count onto a drawn board; one test makes matches and reads the counts, the other lets two timers
 * run out at once and watches the moves go.
 */
#include "match3/features/timer_fruits.h"

#include "support/feature_game.h"

#include <gmock/gmock.h>

namespace match3 {
namespace {

using testing::ElementsAre;

class TimerFruitsTest : public testing::Test {
protected:
    // The first swap matches three reds, the second three yellows.
    FeatureGame game{{
                         ". . . . . . .",
                         "b g r g y b g",
                         "r r o b y g b",
                         "g b g o b y r",
                     },
                     R"({"timer1": {"probability": 0}, "timer5": {"probability": 0}})"};

    // The count is kept in the line direction of the piece, so it is translated here and read back
    // in countAt().
    void put(Point p, const int& color, int count) {
        game.put(p, Fruit(0, color, TimerFruit1Feature.config.fruit.fruitType,
                          TimerFruitFeature::getLineDirectionsByCount(count)));
    }
    int countAt(Point p) const {
        return TimerFruitFeature::getFruitTimerCount(*game.table().getCell(p)->fruit);
    }
    int recordsOf(int state) const {
        return static_cast<int>(
            std::count_if(game.view.records.begin(), game.view.records.end(),
                          [&](const auto& record) { return record->newState == state; }));
    }
};

TEST_F(TimerFruitsTest, CountThePlayersDetonatingMoves) {
    put({0, 1}, StandartFruitColor::Red, 1);
    put({6, 0}, StandartFruitColor::Green, 3);
    game.put({5, 2}, Fruit(0, StandartFruitColor::Blue, TimerFruit1Feature.config.fruit.fruitType,
                           FruitLineDirection::None));
    game.open();
    game.swap({3, 1}, {3, 2}); // matches nothing
    EXPECT_EQ(countAt({6, 0}), 3);

    int redsLeft = game.aimsLeft();
    game.swap({2, 2}, {2, 1});
    EXPECT_EQ(game.aimsLeft(), redsLeft - 3); // the timer was matched in time
    EXPECT_EQ(countAt({6, 0}), 2);
    EXPECT_EQ(countAt({5, 2}), 9);
    // The same as after a single match: the swap that matched nothing cost no move.
    EXPECT_EQ(game.core->game_status->moves(), 19);
    game.swap({4, 0}, {5, 0});
    EXPECT_EQ(countAt({6, 0}), 1);
}

TEST_F(TimerFruitsTest, TakeAllMovesWithThemWhenTheTimeIsUp) {
    put({6, 0}, StandartFruitColor::Green, 1);
    put({6, 2}, StandartFruitColor::Green, 1);
    // Swipes through the core instead of game.swap(), so that the test can look at the moves
    // before finish() lets the view end and they are taken.
    game.core->swipe.swipe({2, 2}, {2, 1});
    EXPECT_EQ(game.core->game_status->moves(), 19); // until it has been shown
    game.view.finish();
    EXPECT_EQ(game.core->game_status->moves(), 0);
    EXPECT_TRUE(game.core->gameRunner.isGameEnd());
    EXPECT_EQ(game.picture()[3].back(), '?');
    // Both timers ran out, but one record alone takes the moves; the other only detonates.
    EXPECT_EQ(recordsOf(TimerFruitFeature::StateDetonateAndEraseMoves), 1);
    EXPECT_EQ(recordsOf(TimerFruitFeature::StateDetonate), 1);
}

} // namespace
} // namespace match3
