/*
 * Checks the shuffle that is tried when no move is left, and the placing of special pieces on a
 * filled board. A shuffle has two steps: shufflePrivate looks for an order that has a move and
 * returns it as a plan, empty if there is none, and applyReplacements carries the plan out or
 * takes it back. The placement tests read the chosen cells from the animation records.
 */
#include "../support/board_game.h"

#include "engine/values/random.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <string>
#include <vector>

namespace match3 {
namespace {

int countPieces(const BoardGame& game) {
    int count = 0;
    game.table().forEach([&](const Cell* cell, Point) { count += cell->fruit ? 1 : 0; });
    return count;
}

// About one order in three has a move, so ten orders nearly always have one; ten times the same
// order would not.
TEST(ShuffleTest, TriesAnotherOrderEachTime) {
    BoardGame game({"r b r", "g r y", "v o p"});
    int found = 0;
    for (unsigned seed = 1; seed <= 200; ++seed) {
        seedGlobalRandom(seed);
        // Searching leaves the board as it was, so one game serves all 200 seeds.
        found += game.core->shuffle.shufflePrivate().empty() ? 0 : 1;
    }
    // If one order in three has a move, ten fail together in about 2 of 100 cases, so some 196 of
    // 200 searches succeed. Trying one order only would give about 67.
    EXPECT_GT(found, 180);
}

TEST(ShuffleTest, LeavesTheBoardAloneWhenNothingHelps) {
    // Six pieces of six colours: no order can line up three.
    BoardGame game({"r b g", "y v o"});
    std::vector<std::string> before = game.picture();
    int told = 0;
    // Must be connected before open, which already looks for moves and gives up.
    game.core->signalLoseNoMoves.AddListener([&told] { ++told; });
    game.open();
    EXPECT_EQ(game.picture(), before);
    EXPECT_EQ(told, 1);
}

TEST(ShuffleTest, ABoosterThatFindsNoOrderEndsTheLevel) {
    BoardGame game({"r b g", "y v o"});
    int told = 0;
    game.core->signalLoseNoMoves.AddListener([&told] { ++told; });
    game.core->boosters.useShuffleBooster();
    game.view.finish();
    EXPECT_EQ(told, 1);
    // The level has to stop calculating as well, not just send the signal.
    EXPECT_FALSE(game.core->gameRunner.calculationActive);
}

TEST(ShuffleTest, AStartingBoosterMayBringTheOnlyMove) {
    // The same board without a move, but the booster's piece brings one. Moves must therefore be
    // looked for only after starting boosters are on the board.
    BoardGame game({"r b g", "y v o"}, {.startingBoosters = {Booster::Start_Super}});
    int told = 0;
    game.core->signalLoseNoMoves.AddListener([&told] { ++told; });
    game.open();
    EXPECT_EQ(told, 0);
}

TEST(ShuffleTest, MovesOnlyNormalPieces) {
    seedGlobalRandom(1);
    BoardGame game({"r b* r b", "b r b g", "g v y- r", "r b r g"});
    const std::vector<std::string> before = game.picture();
    auto plan = game.core->shuffle.shufflePrivate();
    // Sixteen pieces, two of them special, leave 14 to move.
    ASSERT_EQ(plan.size(), 14U);
    game.core->shuffle.applyReplacements(plan, false);
    std::vector<std::string> after = game.picture();
    EXPECT_NE(after, before);
    // Only one-letter pieces stand to the left in these rows, so the text offsets stay valid after
    // the shuffle.
    EXPECT_EQ(after[0].substr(2, 2), "b*");
    EXPECT_EQ(after[2].substr(4, 2), "y-");
    EXPECT_EQ(countPieces(game), 16);
    // With true the same plan is undone, which must restore every piece to its cell.
    game.core->shuffle.applyReplacements(plan, true);
    EXPECT_EQ(game.picture(), before);
}

class PlacementTest : public testing::Test {
protected:
    // The new pieces by the cells that they were put on, in the order given.
    std::vector<Point> place(BoardGame& game, std::vector<NewFruitTypeInfo> pieces, bool nearby) {
        game.core->fruitPlacement.placeSpecialFruitsOnTableAsLastTimeFrame(pieces, nearby);
        std::vector<Point> cells;
        for (const auto& record : game.view.records) {
            // Other animations are recorded too; the type of the argument picks out the
            // placements.
            if (record->argumentAs<Core_FruitPlacement::PlacementInfo>()) {
                cells.push_back(record->point);
                starts.push_back(record->startTime);
            }
        }
        return cells;
    }
    // Start times in step with the cells returned. They pile up over several calls, so each test
    // places once.
    std::vector<int> starts;
};

TEST_F(PlacementTest, TwoPiecesStandSideBySideIfTheyCan) {
    BoardGame game({"r b* g", "y v o", "S b r"});
    auto cells = place(game, {{.type = FruitType::Normal}, {.type = FruitType::Normal}}, true);
    ASSERT_EQ(cells.size(), 2U);
    // The first piece stands directly to the right of the second, in the same row. Being one above
    // the other would not do.
    EXPECT_EQ(cells[0], cells[1] + Point(1, 0));
    EXPECT_THAT(starts, testing::ElementsAre(0, Core_FruitPlacement::DELAY_BETWEEN_FRUITS));
}

TEST_F(PlacementTest, WhatFindsNoPlaceIsLeftOut) {
    // Only the r at (0 1) can be replaced: special pieces and holes are passed over. The second
    // piece is dropped without disturbing the first.
    BoardGame game({"r b*", "S ."});
    EXPECT_THAT(place(game, {{.type = FruitType::Normal}, {.type = FruitType::Normal}}, false),
                testing::ElementsAre(Point(0, 1)));
}

} // namespace
} // namespace match3
