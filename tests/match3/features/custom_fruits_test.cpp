#include "engine/values/log.h"
#include "match3/features/collect.h"
#include "match3/features/spiral.h"
#include "support/feature_game.h"
#include "support/fixed_chance.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace match3 {
namespace {

using testing::ElementsAre;

const std::vector<std::string> board{
    ". . . . . .",
    "b g r g y b",
    "r r o b y g",
    "g o g o b y",
};

TEST(CustomFruitsTest, AreFreedFromTheSideAndCountForTheirAim) {
    // Nothing but the placed pieces themselves says that the level has the kinds.
    FeatureGame game(board, R"({
        "predefinedFruits": [[[0, 1], ["Red"]], [[1, 1], ["Red"]], [[2, 1], ["Orange"]],
            [[0, 2], ["Blue"]], [[1, 2], ["Green"]], [[2, 2], ["Red"]],
            [[0, 0], ["Special", "Collect1"]], [[1, 0], ["Special", "Spiral"]],
            [[3, 0], ["Special", "Collect1"]], [[4, 0], ["Blue"]], [[5, 0], ["Yellow"]],
            [[3, 1], ["Blue"]], [[4, 1], ["Yellow"]], [[4, 2], ["Yellow"]], [[2, 0], ["Green"]]],
        "tasks": {"maxActive": 1, "list": [{"task": "Collect1", "quantity": 5}]}})");
    game.open();
    game.swap({2, 2}, {2, 1});
    EXPECT_EQ(game.picture().back().substr(0, 7), "b g g #");
    EXPECT_EQ(game.aimsLeft(), 4);
}

TEST(CustomFruitsTest, PlacedOnesDetonateOnALevelThatBringsNoNewOnes) {
    for (const char* piece : {R"("BeeColor", "Bee")", R"("Red", "Timer", "Timer3")",
                              R"("Blue", "Chameleon1")", R"("Special", "Spiral")"}) {
        FeatureGame game({"? ? ?", "? ? ?"},
                         fmt::format(R"({{"predefinedFruits": [[[1, 0], [{}]]]}})", piece));
        FixedChance lowest(0, 0); // with which even a kind of probability 0 would enter
        Point entrance(0, 2);
        EXPECT_EQ(
            game.core->fruitSpawn.createFallDownFruit(game.table().getCell(entrance), entrance)
                ->type,
            FruitType::Normal)
            << piece;
        EXPECT_NE(game.table().getCell(1, 0)->fruit->type, FruitType::Normal) << piece;
        game.hit({1, 0});
        EXPECT_FALSE(game.table().getCell(1, 0)->fruit) << piece;
    }
}

// Whose piece enters when this number is drawn; six colours share the board.
int typeOfNewPiece(const std::string& level, float drawn) {
    BoardGame game({"b g r", "r r b"}, {.level = level});
    FixedChance chance(0, drawn);
    return game.core->fruitSpawn.createFallDownFruit(game.table().getCell(0, 2), {0, 2})->type;
}

TEST(CustomFruitsTest, EnterAsOftenAsAColourTimesTheirProbability) {
    const char* spirals = R"({"spiral": {"probability": 1}})";
    EXPECT_EQ(typeOfNewPiece(spirals, 0.142F), SpiralFeature.config.fruit.fruitType);
    EXPECT_EQ(typeOfNewPiece(spirals, 0.143F), FruitType::Normal);
    EXPECT_EQ(typeOfNewPiece("{}", 0), FruitType::Normal);

    LogCapture log;
    EXPECT_EQ(typeOfNewPiece(R"({"spiral": {"probability": "often"}})", 0), FruitType::Normal);
    EXPECT_TRUE(log.has("spiral skipped"));

    // The kind that was registered first is asked first.
    EXPECT_EQ(
        typeOfNewPiece(R"({"collect1": {"probability": 1}, "spiral": {"probability": 1}})", 0),
        SpiralFeature.config.fruit.fruitType);
}

} // namespace
} // namespace match3
