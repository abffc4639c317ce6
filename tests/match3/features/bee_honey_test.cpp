/*
 * Plays one swap on a board with bees and checks where honey lies and what has fallen into the
 * gaps.
 */
#include "match3/features/bee_honey.h"

#include "match3/features/honey.h"
#include "support/feature_game.h"

#include <gmock/gmock.h>

namespace match3 {
namespace {

using testing::ElementsAre;

TEST(BeeHoneyTest, MatchesBeesOnlyAndLeavesHoney) {
    FeatureGame game(
        {
            ". . . . . . .",
            "b g o g y b g",
            "r r r b y g b",
            "g b g o b y r",
        },
        R"({"beeHoney": {"probability": 0}, "honey": [[[0, 1], 1]]})");
    const Fruit& bee = BeeHoneyFeature.config.fruitTemplates.front();
    // The swap brings three bees together at y = 1. The fourth, at (0, 2), is outside that match
    // and falls to (0, 1), where it is drawn as #.
    for (Point p : {Point(0, 1), Point(1, 1), Point(2, 2), Point(0, 2)}) {
        game.put(p, bee);
    }
    game.swap({2, 2}, {2, 1});
    EXPECT_THAT(game.layers(HoneyFeature),
                ElementsAre(". . . . . . .", ". . . . . . .", "1 1 1 . . . .", ". . . . . . ."));
    EXPECT_EQ(game.picture()[2], "# g r b y g b");
}

} // namespace
} // namespace match3
