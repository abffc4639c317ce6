#include "../support/board_game.h"
#include "../support/random_play.h"

#include "engine/values/log.h"

#include <gmock/gmock.h>

#include <string>
#include <vector>

namespace match3 {
namespace {

using testing::ElementsAre;

// Lets the empty cells of a board fill. `_` is above what is to fall: nothing enters.
std::vector<const FallDownMovement*> fall(BoardGame& game) {
    for (int x = 0; x < game.table().width; ++x) {
        game.table().getCell(x, game.table().height)->fruitSpawn = false;
    }
    game.core->fallDown.fallDown();
    std::vector<const FallDownMovement*> falls;
    for (const auto& record : game.view.records) {
        falls.push_back(record->argumentAs<FallDownMovement>());
    }
    return falls;
}

TEST(FallDownTest, AcceleratesForFiveCells) {
    BoardGame game({"r", "_", "_", "_"});
    auto falls = fall(game);
    ASSERT_EQ(falls.size(), 1U);
    const FallDownMovement& movement = *falls[0];
    EXPECT_THAT(movement.segmentsTiming, ElementsAre(Timeframe{0, 447}));
    EXPECT_EQ(movement.fullTime, (Timeframe{0, 483}));
    EXPECT_THAT(movement.pointDelays, ElementsAre(std::pair(Point(0, 3), Timeframe{0, 0}),
                                                  std::pair(Point(0, 2), Timeframe{0, 0}),
                                                  std::pair(Point(0, 1), Timeframe{224, 224}),
                                                  std::pair(Point(0, 0), Timeframe{316, 483})));
    EXPECT_EQ(Core_FallDown::getFallDurationCached(8), 644);
}

TEST(FallDownTest, SlidesPastAWallFirstAndIntoOpenColumnsLater) {
    // The piece in the middle could go both ways; the sides alternate.
    BoardGame game({". r . . r .", "_ b _ _ b _"});
    fall(game);
    EXPECT_THAT(game.picture(), ElementsAre(". _ . . _ .", "r b _ _ b r"));

    BoardGame open({"y r", "_ b"});
    auto falls = fall(open);
    EXPECT_THAT(open.picture(), ElementsAre("_ r", "y b")); // straight before diagonal
    EXPECT_EQ(falls.size(), 1U);
}

TEST(FallDownTest, GoesThroughAPortalInOneMovement) {
    BoardGame game({". . _", ". . _", "r . .", "_ . ."},
                   {.level = R"({"portals": [[[0, 0], [2, 3]]]})"});
    auto falls = fall(game);
    EXPECT_THAT(game.picture(), ElementsAre(". . _", ". . r", "_ . .", "_ . ."));
    ASSERT_EQ(falls.size(), 1U);
    EXPECT_THAT(falls[0]->segments,
                ElementsAre(ElementsAre(Point(0, 1), Point(0, 0)),
                            ElementsAre(Point(0, 0), Point(2, 3), Point(2, 2))));
    EXPECT_THAT(falls[0]->portalSegment, ElementsAre(0));
}

// The entrance stands below the exit's column and gets no supply: pieces could circle for ever.
TEST(FallDownTest, ComesToRestAroundAPortal) {
    for (unsigned seed = 1; seed <= 40; ++seed) {
        RandomPlay play;
        play.rows = {"? ? ? ? ? ?", "? ? ? ? ? ?", "? ? . ? ? ?",
                     "? ? ? ? ? ?", "? ? ? ? ? ?", "? ? ? ? ? ?"};
        play.level = R"({"portals": [[[2, 0], [3, 5]]]})";
        play.seed = seed;
        play.actions = 25;
        play.play();
    }
}

// Pieces that rested at an entrance go on with the next swap. When that is undone, others may stand
// in its cells.
TEST(FallDownTest, ComesToRestAfterAnUndoneSwap) {
    RandomPlay play;
    play.rows = {"? ? ? ? .", "? ? ? ? ?", ". ? ? ? ?"};
    play.level = R"({"portals": [[[4, 0], [3, 2]], [[3, 0], [2, 2]], [[1, 0], [0, 0]]]})";
    play.actions = 3000;
    play.play();
}

} // namespace
} // namespace match3
