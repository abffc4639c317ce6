#include "match3/features/color_eaters.h"

#include "match3/board/pieces/standart_ids.h"
#include "support/feature_game.h"

#include <gmock/gmock.h>

namespace match3 {
namespace {

using testing::ElementsAre;

// On the right, an eater has two reds to eat and one blue to jump on.
const std::vector<std::string> board{
    ". . . . . . . . .",
    "b g r g y . r . .",
    "r r o b y . r r .",
    "g o g o b . . . b",
};

TEST(ColorEatersTest, EatsItsColourAndJumpsOntoAnother) {
    FeatureGame game(board, R"({"colorEater5": [[[7, 1], 2]]})");
    game.swap({3, 1}, {3, 2}); // matches nothing
    EXPECT_EQ(game.layersAt({7, 1}, ColorEater5), 1);

    game.swap({2, 2}, {2, 1});
    EXPECT_THAT(game.layers(ColorEater5), ElementsAre(". . . . . . . . .", //
                                                      ". . . . . . . . .", //
                                                      ". . . . . . . . .", //
                                                      ". . . . . . . . 1"));
    EXPECT_THAT(game.picture(), ElementsAre(". . . . . . . . .", //
                                            "_ _ _ g y . _ . .", //
                                            "b g o b y . _ r .", //
                                            "g o g o b . . . b"));

    int start = game.record(ColorEater5._eat_state, {7, 1}).startTime;
    int eaten = DefaultFruitStates::DetonateNormal;
    EXPECT_EQ(game.record(eaten, {6, 1}).startTime, start);
    EXPECT_EQ(game.record(eaten, {6, 2}).startTime, start + 150);
    EXPECT_EQ(game.record(ColorEater5._jump_state, {7, 1}).startTime, start + 1200);
    EXPECT_EQ(game.record(ColorEater5.config.StateAddLayer, {8, 0}).startTime, start + 1700);
}

TEST(ColorEatersTest, SitsOutUntilAMovePassesWithoutAHit) {
    FeatureGame game(
        {
            ". . . . . . . . . .",
            "b g r g y b y g o g",
            "r r o b y g v v g v",
            "g o g o b y g b y b",
        },
        R"({"colorEater4": [[[0, 0], 1]]})");
    auto isAtHome = [&] { return game.layersAt({0, 0}, ColorEater4) == 1; };
    game.swap({2, 2}, {2, 1}); // beside it
    EXPECT_TRUE(isAtHome());
    game.swap({8, 1}, {9, 1});
    EXPECT_TRUE(isAtHome());
    game.swap({4, 0}, {5, 0});
    EXPECT_FALSE(isAtHome());
}

} // namespace
} // namespace match3
