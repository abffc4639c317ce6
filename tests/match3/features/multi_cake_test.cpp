#include "match3/features/multi_cake.h"

#include "match3/features/rock.h"
#include "support/feature_game.h"

#include <gmock/gmock.h>

namespace match3 {
namespace {

using testing::ElementsAre;

// Rocks show which cells are hit themselves.
class MultiCakeTest : public testing::Test {
protected:
    static std::string level(int layers) {
        return R"({"multiCake": [[[[1, 2], [2, 2], [1, 1], [2, 1]], )" + std::to_string(layers) +
               R"(]], "rock": [[[0, 3], 9], [[1, 3], 9], [[2, 3], 9], [[3, 3], 9],
                               [[0, 2], 9], [[3, 2], 9], [[0, 1], 9], [[3, 1], 9],
                               [[0, 0], 9], [[1, 0], 9], [[2, 0], 9], [[3, 0], 9], [[4, 0], 9]]})";
    }
    static std::vector<std::string> rows() {
        return {". . . . .", "_ _ _ _ r", "_ _ _ _ g", "_ _ _ _ r", "_ _ _ _ _"};
    }
};

TEST_F(MultiCakeTest, BurstsOverTheRingAroundItWhereverItWasHit) {
    for (Point last : {Point(1, 2), Point(2, 2), Point(1, 1), Point(2, 1)}) {
        FeatureGame game(rows(), level(1));
        game.hit(last);
        EXPECT_THAT(game.layers(MultiCakeFeature), testing::Each(". . . . ."));
        EXPECT_THAT(game.layers(RockFeature), ElementsAre(". . . . .", //
                                                          "8 8 8 8 .", //
                                                          "8 . . 8 .", //
                                                          "8 . . 8 .", //
                                                          "8 8 8 8 9"))
            << last.ToString();
    }
}

TEST_F(MultiCakeTest, LosesOneLayerToADetonationThatReachesSeveralOfItsCells) {
    FeatureGame game(rows(), level(3));
    auto info = FigureDetonation::createFromPoint({1, 1});
    game.core->calculateDetonation.processFigurePoint(info, {1, 1}, 0);
    game.core->calculateDetonation.processFigurePoint(info, {2, 1}, 0);
    EXPECT_EQ(game.layersAt({2, 2}, MultiCakeFeature), 2);
    game.hit({2, 2});
    EXPECT_EQ(game.layersAt({1, 1}, MultiCakeFeature), 1);
}

} // namespace
} // namespace match3
