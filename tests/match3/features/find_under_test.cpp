#include "match3/features/find_under.h"

#include "match3/board/timeline/core_states.h"
#include "match3/features/find_under_big.h"
#include "support/feature_game.h"

#include <gmock/gmock.h>

#include <algorithm>

namespace match3 {
namespace {

using testing::ElementsAre;

TEST(FindUnderTest, TheItemIsCollectedWhenItsLastCoverIsGone) {
    FeatureGame game({". . . .", "b g r g", "y r o b"}, R"({
        "findUnderLayer": [[[1, 0], 2]], "findUnder": {"on_start": 1},
        "tasks": {"maxActive": 1, "list": [{"task": "FindUnder", "quantity": 1}]}})");
    game.open();
    EXPECT_EQ(game.picture().back(), "y # o b");
    game.hit({1, 0});
    EXPECT_EQ(game.aimsLeft(), 1);
    game.hit({1, 0});
    EXPECT_EQ(game.aimsLeft(), 0);
    EXPECT_EQ(game.picture().back(), "y _ o b");
    EXPECT_EQ(game.record(CoreStates::AimCollect, {1, 0}).startTime,
              game.record(FindUnderLayerFeature.config.StateRemoveLayer, {1, 0}).startTime +
                  FindUnderLayerFeature.config.removeDuration + 300);
}

TEST(FindUnderTest, TheBoardStartsWithAsManyItemsAsTheLevelSays) {
    auto items = [](const char* onStart) {
        FeatureGame game({". . . .", "b g r- g", "FindUnder r o b"},
                         R"({"findUnderLayer": [[[0, 0], 1], [[1, 0], 1], [[2, 1], 1], [[3, 1], 1]],
                             "findUnder": {"on_start": )" +
                             std::string(onStart) + "}}");
        std::string all = game.picture()[1] + game.picture()[2];
        return std::count(all.begin(), all.end(), '#');
    };
    EXPECT_EQ(items("0"), 1);
    EXPECT_EQ(items("2"), 2);
    EXPECT_EQ(items("9"), 3); // none in the place of a special piece
}

TEST(FindUnderTest, TheBigItemIsCollectedWholeWhenAllIsUncovered) {
    FeatureGame game({". . . .", "b g r g", "y r o b"}, R"({
        "findUnderBigCover": [[[0, 0], 1], [[1, 0], 1], [[0, 1], 1], [[1, 1], 1]],
        "findUnderBig": [[[[0, 1], [1, 1], [0, 0], [1, 0]], 2]],
        "tasks": {"maxActive": 1, "list": [{"task": "FindUnderBig", "quantity": 2}]}})");
    game.open();
    for (Point p : {Point(0, 0), Point(1, 0), Point(1, 1)}) {
        game.hit(p);
        EXPECT_EQ(game.layersAt({0, 0}, FindUnderBigFeature), 2);
    }
    game.hit({0, 1});
    EXPECT_THAT(game.layers(FindUnderBigFeature), testing::Each(". . . ."));
    EXPECT_EQ(game.aimsLeft(), 1);
}

} // namespace
} // namespace match3
