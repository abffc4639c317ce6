#include "match3/features/flying.h"

#include "match3/features/beton.h"
#include "support/feature_game.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace match3 {
namespace {

const std::vector<std::string> board{
    ". . . . . . .",
    "b g r g y b g",
    "r r o b y g b",
    "g o g o b y g",
};

TEST(FlyingTest, ALadybirdHitsTheCellThatItLeaves) {
    FeatureGame game(board, R"({"positiveFlying": [[[6, 0], 1]], "beton": [[[6, 0], 3]]})");
    game.swap({3, 1}, {3, 2}); // matches nothing
    EXPECT_EQ(game.layersAt({6, 0}, PositiveFlyingFeature), 1);
    game.swap({2, 2}, {2, 1});
    EXPECT_EQ(game.layersAt({6, 0}, PositiveFlyingFeature), 0);
    EXPECT_EQ(game.layersAt({6, 0}, BetonFeature), 2);
}

TEST(FlyingTest, WhoeverFindsNoFreeCellStays) {
    // Bees everywhere but in the upper right, where only the blue piece outlasts the move.
    std::string bees;
    for (int x = 0; x < 4; ++x) {
        for (int y = 0; y < 5; ++y) {
            if (x < 3 || y == 0) {
                bees += fmt::format("{}[[{}, {}], 1]", bees.empty() ? "" : ", ", x, y);
            }
        }
    }
    FeatureGame game({". . . .", "g v y r", "v g v b", "g v g r", "v g v r", "g v g y"},
                     R"({"negativeFlying": [)" + bees + "]}");
    game.swap({3, 3}, {3, 4});
    EXPECT_THAT(
        game.layers(NegativeFlyingFeature),
        testing::ElementsAre(". . . .", "1 1 1 1", "1 1 1 .", "1 1 1 .", "1 1 1 .", ". 1 1 1"));
    EXPECT_EQ(game.record(NegativeFlyingFeature.StateFlyPerformFly, {0, 0}).duration, 1500);
}

TEST(FlyingTest, ABeeLeavesAnObstacleUnlessTheMoveReachedIt) {
    auto isObstacle = [](const FeatureGame& game, Point p) {
        const Cell& cell = *game.table().getCell(p);
        return !cell.activeLayers.empty() || cell.fruit->type != FruitType::Normal;
    };
    for (int i = 0; i < 20; ++i) {
        FeatureGame game(board, R"({"negativeFlying": [[[0, 0], 1], [[6, 0], 1]]})");
        game.swap({2, 2}, {2, 1});
        EXPECT_FALSE(isObstacle(game, {0, 0}));
        EXPECT_TRUE(isObstacle(game, {6, 0}));
        EXPECT_EQ(game.layersAt({6, 0}, NegativeFlyingFeature), 0);
    }
}

} // namespace
} // namespace match3
