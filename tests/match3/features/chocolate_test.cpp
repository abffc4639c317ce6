/*
 * Checks when and where chocolate spreads, on one board whose two prepared swaps both match away
 * from the column x = 6. The layers after a move show the spread, and the chance is fixed so that
 * the chosen cell is known.
 */
#include "match3/features/chocolate.h"

#include "support/feature_game.h"
#include "support/fixed_chance.h"

#include <gmock/gmock.h>

namespace match3 {
namespace {

using testing::ElementsAre;

// The first swap matches three reds on the left, the second three yellows in the middle.
const std::vector<std::string> board{
    ". . . . . . .",
    "b g r g y b g",
    "r r o b y g b",
    "g b g o b y r",
};

class ChocolateTest : public testing::Test {
protected:
    static void playFirst(FeatureGame& game) { game.swap({2, 2}, {2, 1}); }
    static void playSecond(FeatureGame& game) { game.swap({4, 0}, {5, 0}); }

    FixedChance first{0}; // of several cells it takes the one above its source
};

TEST_F(ChocolateTest, GrowsFromWhereItGrewLast) {
    FeatureGame game(board, R"({"chocolate": [[[6, 0], 1]],
        "tasks": {"maxActive": 1, "list": [{"task": "Chocolate", "quantity": 1}]}})");
    game.open();
    game.swap({3, 1}, {3, 2}); // matches nothing
    EXPECT_THAT(game.layers(ChocolateFeature),
                ElementsAre(". . . . . . .", ". . . . . . .", ". . . . . . .", ". . . . . . 1"));
    EXPECT_EQ(game.aimsLeft(), 1);

    playFirst(game);
    EXPECT_THAT(game.layers(ChocolateFeature),
                ElementsAre(". . . . . . .", ". . . . . . .", ". . . . . . 1", ". . . . . . 1"));
    // Chocolate takes the place of the piece, so the cell that it grew into holds none.
    EXPECT_FALSE(game.table().getCell(6, 1)->fruit);
    playSecond(game);
    EXPECT_THAT(game.layers(ChocolateFeature),
                ElementsAre(". . . . . . .", ". . . . . . 1", ". . . . . . 1", ". . . . . . 1"));
    // Grown chocolate is added to the aim: 1 at first and 2 grown make 3.
    EXPECT_EQ(game.aimsLeft(), 3);
}

TEST_F(ChocolateTest, DoesNotGrowInAMoveThatHitIt) {
    FeatureGame game(board, R"({"chocolate": [[[0, 0], 2], [[6, 0], 1]]})");
    // The match at y = 1 takes one of the two layers at (0, 0), and this hit also keeps the
    // untouched chocolate at (6, 0) from growing.
    playFirst(game);
    EXPECT_THAT(game.layers(ChocolateFeature),
                ElementsAre(". . . . . . .", ". . . . . . .", ". . . . . . .", "1 . . . . . 1"));
}

TEST_F(ChocolateTest, TakesOnlyPlainPieces) {
    auto withSpecial = board;
    // Index 2 of the drawing is y = 1, so the bomb lies right above the chocolate, which has to
    // grow to its left instead.
    withSpecial[2] = "r r o b y g b*";
    FeatureGame game(withSpecial, R"({"chocolate": [[[6, 0], 1]]})");
    playFirst(game);
    EXPECT_THAT(game.layers(ChocolateFeature),
                ElementsAre(". . . . . . .", ". . . . . . .", ". . . . . . .", ". . . . . 1 1"));
}

TEST_F(ChocolateTest, GrowsFromAMakerForEver) {
    FeatureGame game(board, R"({"chocolateMaker": [[[6, 0], 1]]})");
    game.hit({6, 0});
    playFirst(game);
    EXPECT_THAT(game.layers(ChocolateFeature),
                ElementsAre(". . . . . . .", ". . . . . . .", ". . . . . . 1", ". . . . . . ."));
    game.hit({6, 1});
    playSecond(game);
    // The new chocolate may lie above the maker or to its left; the sum accepts either place, but
    // not both.
    EXPECT_EQ(game.layersAt({6, 1}, ChocolateFeature) + game.layersAt({5, 0}, ChocolateFeature), 1);
}

} // namespace
} // namespace match3
