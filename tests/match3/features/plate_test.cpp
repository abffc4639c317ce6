#include "match3/features/plate.h"

#include "engine/values/log.h"
#include "support/feature_game.h"

#include <gmock/gmock.h>

namespace match3 {
namespace {

using testing::ElementsAre;

const char* const plate = R"({"plate": [[[[4, 2], [4, 1], [5, 1], [5, 2]], 1]]})";

TEST(PlateTest, TurnsItsPiecesAfterAMoveThatDetonated) {
    FeatureGame game(
        {
            ". . . . . . . .",
            "b g r g v y b g",
            "r r o b o b g b",
            "o b g y g y b g",
        },
        plate);
    game.swap({3, 1}, {3, 2}); // matches nothing
    EXPECT_EQ(game.picture()[1], "b g r g v y b g");
    game.swap({2, 2}, {2, 1});
    EXPECT_THAT(game.picture(), ElementsAre(". . . . . . . .", //
                                            "_ _ _ g y b b g", //
                                            "b g o b v o g b", //
                                            "o b g y g y b g"));
}

TEST(PlateTest, WhatTheTurnLinesUpGoesOffInTheSameMove) {
    FeatureGame game(
        {
            ". . . . . . . .",
            "b g r g v y b g",
            "r r v v o b g b",
            "o b g y g y b g",
        },
        plate);
    game.swap({2, 2}, {2, 1});
    EXPECT_THAT(game.picture(), ElementsAre(". . . . . . . .", //
                                            "_ _ _ _ _ b b g", //
                                            "b g _ g y o g b", //
                                            "o b g y g y b g"));
}

TEST(PlateTest, StaysWhereACellIsMissing) {
    LogCapture log;
    FeatureGame game(
        {
            ". . . . . . . .",
            "b g r g v y b g",
            "r r o b o . g b",
            "o b g y g y b g",
        },
        plate);
    EXPECT_TRUE(log.has("the plate at"));
    game.swap({2, 2}, {2, 1});
    EXPECT_EQ(game.picture()[1], "_ _ _ g v y b g");
}

} // namespace
} // namespace match3
