#include "engine/values/log.h"
#include "match3/features/beton.h"
#include "match3/features/color_beton.h"
#include "match3/features/find_under.h"
#include "match3/features/find_under_big.h"
#include "match3/features/grate.h"
#include "match3/features/gum.h"
#include "match3/features/honey.h"
#include "match3/features/jelly.h"
#include "match3/features/move_down.h"
#include "match3/features/portals.h"
#include "match3/features/rock.h"
#include "match3/features/roll_out.h"
#include "match3/features/shell.h"
#include "support/feature_game.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace match3 {
namespace {

using testing::ElementsAre;

// How many of two layers are left after three reds went off next to the cell, and after a hit on
// the cell itself.
struct Wear {
    const StandartLayers& kind;
    int besideRed;
    int direct;
};

class LayerWearTest : public testing::TestWithParam<Wear> {};

TEST_P(LayerWearTest, FollowsTheRulesOfTheKind) {
    const Wear& wear = GetParam();
    FeatureGame game(
        {
            ". . . . . .",
            "b g r g y b",
            "r r o b y g",
            "g o g o b y",
        },
        fmt::format(R"({{"{}": [[[1, 0], 2]]}})", wear.kind.config.levelInfoField));
    game.swap({2, 2}, {2, 1});
    EXPECT_EQ(game.layersAt({1, 0}, wear.kind), wear.besideRed);

    FeatureGame other({". . .", "b g r", "r r o"},
                      fmt::format(R"({{"{}": [[[1, 0], 2]]}})", wear.kind.config.levelInfoField));
    other.hit({1, 0});
    EXPECT_EQ(other.layersAt({1, 0}, wear.kind), wear.direct);
}

INSTANTIATE_TEST_SUITE_P(
    Kinds, LayerWearTest,
    testing::Values(Wear{BetonFeature, 1, 1}, Wear{RedBetonFeature, 1, 1},
                    Wear{GreenBetonFeature, 2, 1}, Wear{ShellFeature, 1, 1}, Wear{GumFeature, 1, 1},
                    Wear{GrateFeature, 2, 1}, Wear{RockFeature, 2, 1}, Wear{JellyFeature, 2, 1},
                    Wear{HoneyFeature, 2, 1}, Wear{PortalInFeature, 2, 2},
                    Wear{FindUnderLayerFeature, 1, 1}, Wear{FindUnderBigCoverLayerFeature, 2, 1},
                    Wear{MoveDownLayerFeature, 2, 2}, Wear{RollOutFeature, 2, 2},
                    Wear{RollOutCreatorFeature, 1, 1}),
    [](const auto& kind) { return std::string(kind.param.kind.config.featureName); });

TEST(LayersTest, AGrateOpensInPlaceOfItsPiece) {
    FeatureGame game(
        {
            ". . . . . .",
            "b g r g y b",
            "r r o b y g",
            "g o g o b y",
        },
        R"({"grate": [[[1, 1], 1]]})");
    game.swap({2, 2}, {2, 1});
    EXPECT_EQ(game.layersAt({1, 1}, GrateFeature), 0);
    EXPECT_THAT(game.picture(), ElementsAre(". . . . . .", //
                                            "_ g _ g y b", //
                                            "b r o b y g", //
                                            "g o g o b y"));
}

TEST(LayersTest, TheAimCountsCellsThatAreCleared) {
    FeatureGame game({". . .", "b g r", "r r o"}, R"({"jelly": [[[0, 0], 2], [[1, 0], 1]],
        "tasks": {"maxActive": 1, "list": [{"task": "Jelly", "quantity": 2}]}})");
    game.open();
    game.hit({0, 0});
    EXPECT_EQ(game.aimsLeft(), 2);
    game.hit({0, 0});
    EXPECT_EQ(game.aimsLeft(), 1);
    game.hit({1, 0});
    EXPECT_EQ(game.aimsLeft(), 0);
}

TEST(LayersTest, AHitTakesTheLayerOfTheFirstKindThatAcceptsIt) {
    FeatureGame game({". . .", "b g r", "r r o"},
                     R"({"grate": [[[1, 0], 1]], "gum": [[[1, 0], 1]], "jelly": [[[1, 0], 1]]})");
    game.hit({1, 0});
    EXPECT_EQ(game.layersAt({1, 0}, GrateFeature), 0);
    EXPECT_EQ(game.layersAt({1, 0}, GumFeature), 1);
    game.hit({1, 0});
    EXPECT_EQ(game.layersAt({1, 0}, GumFeature), 0);
    EXPECT_EQ(game.layersAt({1, 0}, JellyFeature), 1);
}

TEST(LayersTest, EntriesThatMakeNoSenseAreSkipped) {
    LogCapture log;
    FeatureGame game({". . .", "b g r", "r r o"},
                     R"({"jelly": [[[0, 0], -2], [[1, 0]], [], 7, [[2]], [[9, 9], 1], [[0, 2], 1],
                                   [[2, 1], 1], [[2, 1], 2]],
                         "multiCake": [[[], 3], [[[0, 0]], 0], [[[8, 8]], 1], 5, []]})");
    EXPECT_THAT(game.layers(JellyFeature), ElementsAre(". . .", ". . 3", ". . ."));
    for (const char* skipped : {"-2 layers of Jelly", "0 layers of Jelly", "entry 2 names no cell",
                                "entry 0 of multiCake", "entry 2 of multiCake"}) {
        EXPECT_TRUE(log.has(skipped)) << skipped;
    }
}

} // namespace
} // namespace match3
