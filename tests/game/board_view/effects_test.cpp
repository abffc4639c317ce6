#include "game/board_view/effects.h"

#include "match3/features/match3_config.h"

#include <gmock/gmock.h>

namespace game {
namespace {

// Effects that nothing shows yet leave this list as soon as the board's view shows them.
const char* const notYetShown[] = {
    "Layers",      "CustomFruit",  "ChocolateMaker", "Plate",
    "FlyingLayer", "FruitCreator", "ColorEater",     "TimerFruit",
};

TEST(BoardEffectsTest, NoEffectPlaysOnUnseen) {
    Match3Config::init(); // which brings in every feature's effects
    EXPECT_THAT(boardEffects().missing(), testing::UnorderedElementsAreArray(notYetShown));
}

} // namespace
} // namespace game
