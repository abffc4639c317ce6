#include "match3/features/move_down.h"

#include "support/feature_game.h"
#include "support/fixed_chance.h"

#include <gmock/gmock.h>

namespace match3 {
namespace {

using testing::ElementsAre;

TEST(MoveDownTest, AnimalsAreCollectedOnlyWhereTheyShallGo) {
    FeatureGame game(
        {
            ". . . . . .",
            "b MoveDown1 r g y b",
            "r r o b y g",
            "g o MoveDown2 o b y",
        },
        R"({"moveDownLayer": [[[1, 1], 1]],
            "tasks": {"maxActive": 1, "list": [{"task": "MoveDown1", "quantity": 2}]}})");
    game.open();
    game.hit({1, 2});
    game.hit({2, 0});
    EXPECT_EQ(game.picture()[1], "b # r g y b");
    game.swap({2, 2}, {2, 1});
    EXPECT_THAT(game.picture(), ElementsAre(". . . . . .", //
                                            "_ _ _ g y b", //
                                            "b _ o b y g", //
                                            "g o # o b y"));
    EXPECT_EQ(game.aimsLeft(), 1);
}

// The types of the pieces that enter when the columns ask in this order; # is an animal.
std::string enter(FeatureGame& game, const std::vector<int>& columns, float drawn = 0.4F) {
    FixedChance chance(0, drawn);
    std::string types;
    for (int x : columns) {
        Point p(x, game.table().height);
        auto piece = game.core->fruitSpawn.createFallDownFruit(game.table().getCell(p), p);
        types += piece->type == MoveDown1Feature.config.fruit.fruitType ? "#" : ".";
    }
    return types;
}

TEST(MoveDownTest, NewOnesEnterAsTheLevelAllows) {
    const std::vector<std::string> rows{"g r b g o y", "r r g b y g"};
    FeatureGame game(rows,
                     R"({"moveDown1": {"max_on_table": 3, "max_on_level": 4, "on_start": 1}})");
    EXPECT_EQ(game.picture()[0].find('#') == std::string::npos, false);
    EXPECT_EQ(enter(game, {0}), "."); // not while the board opens
    game.open();
    EXPECT_EQ(enter(game, {0, 0}, 0.41F), ".."); // a column has one chance in a move
    EXPECT_EQ(enter(game, {0, 1, 1, 2, 3}), ".#.#.");

    FeatureGame small(rows, R"({"moveDown1": {"max_on_table": 9, "max_on_level": 2}})");
    small.open();
    EXPECT_EQ(enter(small, {0, 1, 2}), "##.");
}

} // namespace
} // namespace match3
