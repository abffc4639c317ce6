#include "match3/features/fruit_creators.h"

#include "support/feature_game.h"

#include <gmock/gmock.h>

#include <algorithm>

namespace match3 {
namespace {

using testing::Contains;
using testing::ElementsAre;

const std::vector<std::string> board{". . . .", "g- g r .", "_ r b ."};

TEST(FruitCreatorsTest, GrowsWithEachHitUntilItThrows) {
    FeatureGame game(board, R"({"fruitCreator5": [[[0, 0], 1]]})");
    for (int stage : {2, 3, 1, 2}) {
        game.hit({0, 0});
        EXPECT_EQ(game.layersAt({0, 0}, FruitCreator5Feature), stage);
    }
    game.core->gameRunner.mainLevelFinished = true;
    game.hit({0, 0});
    EXPECT_EQ(game.layersAt({0, 0}, FruitCreator5Feature), 2);
}

TEST(FruitCreatorsTest, RestsInAnActionThatWouldNeverEnd) {
    FeatureGame game(board, R"({"fruitCreator5": [[[0, 0], 3]]})");
    game.core->detonation.cycles = 101;
    game.hit({0, 0});
    EXPECT_EQ(game.layersAt({0, 0}, FruitCreator5Feature), 3);
}

TEST(FruitCreatorsTest, ThrowsOntoPlainPiecesOfOtherColours) {
    FeatureGame game(board, R"({"fruitCreator5": [[[0, 0], 3]]})");
    game.hit({0, 0});
    EXPECT_THAT(game.picture(), ElementsAre(". . . .", "g- ? r .", "_ r ? ."));
    EXPECT_THAT(game.timeline(), Contains("382+180 Normal (1 1) becomes r"));
    EXPECT_THAT(game.timeline(), Contains("500+180 Normal (2 0) becomes r"));

    FeatureGame wide({". . . . . .", "b g v g b g", "_ o b v g b"},
                     R"({"fruitCreator5": [[[0, 0], 3]]})");
    wide.hit({0, 0});
    std::string all = wide.picture()[1] + wide.picture()[2];
    EXPECT_EQ(std::count(all.begin(), all.end(), '?'), FruitCreator5Feature.createFruits);
}

} // namespace
} // namespace match3
