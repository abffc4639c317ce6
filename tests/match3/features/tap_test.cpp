/*
 * Tests what a tap makes enter in the cell above it. supplied() builds a board of two rows with
 * the taps in the lower one, fixes the chance and asks the core directly for the piece that would
 * fall in.
 */
#include "match3/features/tap.h"

#include "../board/support/record_text.h"
#include "engine/values/log.h"
#include "match3/features/mystery_cell.h"
#include "support/feature_game.h"
#include "support/fixed_chance.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace match3 {
namespace {

// What enters above a tap.
std::string supplied(const std::string& taps, int pick, float chance = 0.19F) {
    FeatureGame game({"? ? ?", "? ? ?"}, fmt::format(R"({{"tap": [{}]}})", taps));
    // Made after the board, so that it rules only the draw of the new piece.
    FixedChance fixed(pick, chance);
    Cell* above = game.table().getCell(1, 1);
    EXPECT_TRUE(above->fruitSpawn);
    return pieceText(*game.core->fruitSpawn.createFallDownFruit(above, {1, 1}));
}

// The chance has to be below 0.2: with 0.19 the tap's own kind comes, with 0.2 an ordinary piece.
// `pick` chooses among the pieces of a type.
TEST(TapTest, SuppliesItsOwnKindOneTimeInFive) {
    EXPECT_EQ(supplied("[[1, 0], 1]", 0), "b-");
    EXPECT_EQ(supplied("[[1, 0], 1]", 1), "b|");
    EXPECT_EQ(supplied("[[1, 0], 6]", 2), "y*");
    EXPECT_EQ(supplied("[[1, 0], 7]", 0), "#");
    EXPECT_EQ(supplied("[[1, 0], 10]", 0), "#");
    EXPECT_EQ(supplied("[[1, 0], 6]", 0, 0.2F), "y");
}

TEST(TapTest, ABrokenTapIsStillAnEntrance) {
    for (const char* taps : {"[[1, 0], 11]", "[[1, 0], 4], [[1, 0], 5], [[1, 0], 6]"}) {
        LogCapture log;
        EXPECT_EQ(supplied(taps, 0), "y") << taps;
        EXPECT_TRUE(log.has("supplies nothing"));
    }
}

TEST(TapTest, IsNoneWithoutAType) {
    LogCapture log;
    FeatureGame game({"? ? ?", "? ? ?"}, R"({"tap": [[[1, 0], 0], [[1, 0]], [[1, 0], -2]]})");
    EXPECT_FALSE(game.table().getCell(1, 1)->fruitSpawn);
    EXPECT_TRUE(log.has("skipped: it is of type -2"));
}

} // namespace
} // namespace match3
