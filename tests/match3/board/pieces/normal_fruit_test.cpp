#include "../support/board_game.h"
#include "match3/board/pieces/detonate_info.h"

#include <gtest/gtest.h>

namespace match3 {
namespace {

TEST(NormalFruitTest, SoundsHigherWithEachStepOfACascade) {
    BoardGame game({
        "b y v",
        "g v y",
        "b y v",
        "b g g",
    });
    game.open();
    game.swap({0, 3}, {0, 2});
    auto soundAt = [&](Point p) {
        for (const auto& record : game.view.records) {
            auto* info = record->argumentAs<Default_DetonateInfo>();
            if (info && record->point == p) {
                return info->normalSoundId;
            }
        }
        return 0;
    };
    EXPECT_EQ(soundAt({0, 1}), 1);
    EXPECT_EQ(soundAt({1, 0}), 2) << "the green piece has fallen beside two others";
}

} // namespace
} // namespace match3
