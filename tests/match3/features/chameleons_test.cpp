#include "match3/features/chameleons.h"

#include "support/feature_game.h"

#include <gtest/gtest.h>

namespace match3 {
namespace {

TEST(ChameleonsTest, ChangeColourAfterEachMoveThatDetonates) {
    // The first swap matches three reds, the second three yellows.
    FeatureGame game(
        {
            ". . . . . . . . . .",
            "b g r g y b g b r b",
            "r r v b y g b g g y",
            "o o g v b y r r b g",
        },
        R"({"chameleon1": {"probability": 0}})");
    const Fruit& blue = Chameleon1Feature.config.fruitTemplates.front();
    game.put({2, 0}, blue);
    game.put({6, 0}, blue);
    auto colour = [&] { return game.table().getCell(6, 0)->fruit->color; };

    game.swap({3, 1}, {3, 2}); // matches nothing
    EXPECT_EQ(colour(), StandartFruitColor::Blue);
    game.swap({2, 2}, {2, 1});
    EXPECT_EQ(colour(), StandartFruitColor::Orange);
    // The left one made a match with its new colour.
    EXPECT_EQ(game.picture()[3].substr(0, 7), "b g v v");
    game.swap({4, 0}, {5, 0});
    EXPECT_EQ(colour(), StandartFruitColor::Blue);
}

} // namespace
} // namespace match3
