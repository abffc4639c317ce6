/*
 * Plays swaps on a board with shells in its bottom row and checks their layers after a match
 * beside them, a match elsewhere and a detonation without a swap.
 */
#include "match3/features/black_shell.h"

#include "support/feature_game.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace match3 {
namespace {

using testing::ElementsAre;

class BlackShellTest : public testing::Test {
protected:
    // The first swap matches three reds above the shell at (1, 0), the second three yellows.
    FeatureGame game{{
                         ". . . . . . .",
                         "b g r g y b g",
                         "r r o b y g b",
                         "_ _ _ o b y _",
                     },
                     R"({"blackShell": [[[0, 0], 1], [[1, 0], 2], [[2, 0], 2], [[6, 0], 2]],
                         "blackShell_maxLayers": 3})"};
};

TEST_F(BlackShellTest, GrowsWhereTheMoveDidNotReach) {
    game.swap({3, 1}, {3, 2}); // matches nothing
    EXPECT_THAT(game.layers(BlackShellFeature).back(), "1 2 2 . . . 2");
    // The match takes one layer from each of the three shells below it, 1, 2 and 2, while the
    // last, out of its reach, grows from 2 to 3.
    game.swap({2, 2}, {2, 1});
    EXPECT_THAT(game.layers(BlackShellFeature).back(), ". 1 1 . . . 3");
    // The two shells on the left grow from 1 to 2, but the last stays at 3, the limit set in
    // blackShell_maxLayers.
    game.swap({4, 0}, {5, 0});
    EXPECT_THAT(game.layers(BlackShellFeature).back(), ". 2 2 . . . 3");
}

TEST_F(BlackShellTest, GrowsOnlyInThePlayersMoves) {
    // The detonation is started on the core itself, without a swap, so no shell grows.
    game.core->detonation.prepareForDetonation();
    game.core->detonation.startDetonation({.allowNotMatchingMoves = true});
    EXPECT_THAT(game.layers(BlackShellFeature).back(), "1 2 2 . . . 2");
}

} // namespace
} // namespace match3
