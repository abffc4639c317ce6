#include "../support/board_game.h"

#include "engine/values/log.h"

#include <gmock/gmock.h>

#include <string>
#include <vector>

namespace match3 {
namespace {

// With one colour in play everything that enters goes off again.
TEST(DetonationTest, AnEndlessActionIsCutShort) {
    LogCapture log;
    BoardGame game({"r r b r", "g y v o", "v o g y"}, {.level = R"({"fruits": ["Red"]})"});
    game.open();
    game.swap({2, 2}, {3, 2});
    EXPECT_EQ(game.view.animations, 2);
    EXPECT_EQ(game.core->game_status->moves(), 19);
    EXPECT_EQ(log.count("Level 1 doesn't come to rest"), 1);
}

TEST(DetonationTest, FeaturesMayWantMoreOnceAnAction) {
    // The move of the three p stays possible, or a shuffle would be an action of its own.
    BoardGame game({"p v p y", "b p g v", "y v b o"});
    game.open();
    int asked = 0;
    game.core->algorithm->callbacksDetonationFinish.push_back([&](bool detonated) {
        EXPECT_FALSE(detonated);
        // What it has made goes off in the same action, which still costs no move.
        for (int x = 0; x < 3; ++x) {
            game.table().getCell(x, 0)->fruit->color = 7;
        }
        return ++asked > 0;
    });
    game.swap({0, 0}, {1, 0});
    EXPECT_EQ(asked, 1);
    EXPECT_EQ(game.core->game_status->moves(), 20);
    EXPECT_THAT(game.picture()[0], testing::StartsWith("? ? ?"));
}

TEST(DetonationTest, AnUnpreparedActionIsLoggedAndRuns) {
    LogCapture log;
    BoardGame game({"p p v p", "b y g v", "y v b o"});
    game.open();
    game.core->detonation.currentIteration = 3;
    game.core->detonation.startDetonation({});
    EXPECT_EQ(log.count("prepareDetonation not called"), 1);
}

TEST(CalculateDetonationTest, ACellBelongsToTheExpansionThatReachedItFirst) {
    BoardGame game({"r g b", "y v o", "g b r"});
    auto info = FigureDetonation::createFromPoint({0, 0});
    PointMap<int> first;
    first.set({1, 1}, 100);
    first.set({1, 2}, 200);
    PointMap<int> second;
    second.set({1, 2}, 50);
    second.set({2, 2}, 70);
    Core_CalculateDetonation& calculate = game.core->calculateDetonation;
    info->lockExpansionPoints(first);
    calculate.expandDetonation(second, info);
    EXPECT_FALSE(info->isProcessed({1, 2}));
    EXPECT_TRUE(info->isProcessed({2, 2}));
}

TEST(CalculateDetonationTest, TheScoreStopsAtItsLimit) {
    BoardGame game({"r g"});
    Core_CalculateDetonation& calculate = game.core->calculateDetonation;
    calculate.addCalculatedScore(140);
    calculate.addCalculatedScore(20);
    EXPECT_EQ(calculate.calculatedScore, 150);
}

} // namespace
} // namespace match3
