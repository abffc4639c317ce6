#include "match3/features/roll_out.h"

#include "support/feature_game.h"

#include <gmock/gmock.h>

namespace match3 {
namespace {

using testing::ElementsAre;

const std::string aim =
    R"("tasks": {"maxActive": 1, "list": [{"task": "RollOut", "quantity": 50}]}, )";

TEST(RollOutTest, AFigureTakesCarpetToAllItsCells) {
    FeatureGame game(
        {
            ". . . . . .",
            "b g r g y b",
            "r r o b y g",
            "g o g o b y",
        },
        "{" + aim + R"("rollOut": [[[1, 1], 1], [[5, 0], 1]]})");
    game.open();
    game.swap({2, 2}, {2, 1});
    EXPECT_THAT(game.layers(RollOutFeature), ElementsAre(". . . . . .", //
                                                         ". . . . . .", //
                                                         "1 1 1 . . .", //
                                                         ". . . . . 1"));
    EXPECT_EQ(game.aimsLeft(), 48);
}

TEST(RollOutTest, ALineTakesCarpetOutwardFromTheFirstItMeets) {
    const std::vector<std::string> row{". . . . . . . . .", "b g o b r- g b o y"};
    FeatureGame game(row, R"({"rollOut": [[[6, 0], 1]]})");
    game.hit({4, 0});
    EXPECT_EQ(game.layers(RollOutFeature).back(), ". . . . . . 1 1 1");

    // It was covered until now.
    FeatureGame covered(row, R"({"rollOut": [[[6, 0], 1]], "beton": [[[6, 0], 1]]})");
    covered.hit({4, 0});
    EXPECT_EQ(covered.layers(RollOutFeature).back(), ". . . . . . 1 . .");
}

TEST(RollOutTest, ABombCarpetsWhatItHitsWhenItStandsOnCarpet) {
    const std::vector<std::string> rows{
        ". . . . . .", "b g o b r g", "r- g b r* g b", "g b r g b r", "b r g b y g",
    };
    // The line sets the bomb off, and takes the carpet on from there.
    FeatureGame game(rows, R"({"rollOut": [[[3, 2], 1]]})");
    game.hit({0, 2});
    EXPECT_THAT(game.layers(RollOutFeature), ElementsAre(". . . . . .", //
                                                         ". . 1 1 1 .", //
                                                         ". . . 1 1 1", //
                                                         ". . 1 1 1 .", //
                                                         ". . . . . ."));
    FeatureGame beside(rows, R"({"rollOut": [[[3, 1], 1]]})");
    beside.hit({3, 2});
    EXPECT_THAT(beside.layers(RollOutFeature), ElementsAre(". . . . . .", //
                                                           ". . . . . .", //
                                                           ". . . . . .", //
                                                           ". . . 1 . .", //
                                                           ". . . . . ."));
}

TEST(RollOutTest, AnXFourOnCarpetLooksForACellWithout) {
    FeatureGame game({". . . . .", "b g r g y", "rx r o b y"},
                     "{" + aim + R"("rollOut": [[[0, 1], 1], [[1, 1], 1], [[2, 1], 1], [[3, 1], 1],
                         [[4, 1], 1], [[0, 0], 1], [[1, 0], 1], [[2, 0], 1], [[4, 0], 1]]})");
    game.open();
    game.hit({0, 0});
    EXPECT_EQ(game.layers(RollOutFeature).back(), "1 1 1 1 1");
    EXPECT_EQ(game.aimsLeft(), 49);
}

TEST(RollOutTest, AMakerLeavesCarpetThatDoesNotCount) {
    FeatureGame game({". . .", "b g r", "r r _"},
                     "{" + aim + R"("rollOutCreator": [[[2, 0], 2]]})");
    game.open();
    game.hit({2, 0});
    EXPECT_EQ(game.layersAt({2, 0}, RollOutFeature), 0);
    game.hit({2, 0});
    EXPECT_EQ(game.layersAt({2, 0}, RollOutFeature), 1);
    EXPECT_EQ(game.aimsLeft(), 50);
}

} // namespace
} // namespace match3
