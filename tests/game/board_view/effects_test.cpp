#include "game/board_view/effects.h"

#include "match3/features/match3_config.h"

#include <gmock/gmock.h>

namespace game {
namespace {

TEST(BoardEffectsTest, NoEffectPlaysOnUnseen) {
    Match3Config::init(); // which brings in every feature's effects
    EXPECT_THAT(boardEffects().missing(), testing::IsEmpty());
}

} // namespace
} // namespace game
