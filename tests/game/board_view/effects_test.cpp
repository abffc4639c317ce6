/*
 * Checks two things about the effects of the board. Once the features are set up, `boardEffects()`
 * must report none as missing. A flying creature whose figure has no clips must still cross the
 * screen as a plain sprite.
 */
#include "game/board_view/effects.h"

#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "game/board_view/layer_looks.h"
#include "level_on_screen.h"
#include "match3/features/base/layers_algorithm_extension.h"
#include "match3/features/flying.h"
#include "match3/features/match3_config.h"

#include <gmock/gmock.h>

namespace game {
namespace {

TEST(BoardEffectsTest, NoEffectPlaysOnUnseen) {
    Match3Config::init(); // which brings in every feature's effects
    EXPECT_THAT(boardEffects().missing(), testing::IsEmpty());
}

TEST_F(LevelOnScreen, ACreatureWithoutAMovementFliesAsItsPicture) {
    Resources& resources = *platform().resources;
    // An empty `clips` is what leaves the creature without a movement; the svg below is the
    // picture it has to fall back on.
    resources.replace("figures/PositiveFlying.json",
                      R"({"size": [9, 9], "parts": [], "clips": {}})");
    resources.replace("sprites/board/PositiveFlying_1.svg", R"(<svg width="30" height="30"/>)");
    open(R"({"size": [3, 3], "score": [10, 20, 30], "moves": 10, "positiveFlying": [[[0, 0], 1]],
             "fruits": ["Green", "Yellow", "Violet", "Orange", "Red"],
             "table": [[1,1,1], [1,1,1], [1,1,1]],
             "tasks": {"maxActive": 1, "list": [{"task": "AimFruits", "taskTag": "Red", "quantity": 99}]}})");
    // The record goes straight to the view, so no move of the game has to bring the flight about.
    view->addStateChange(StateChange::create(PositiveFlyingFeature.StateFlyPerformFly, {0, 0}, 400,
                                             0, 0, make<MovingLayer_Task>(Point(0, 0), Point(2, 2)),
                                             true));
    view->startAnimation();
    step();
    step();
    auto flying = view->scoreZone->object().findAllInChildren<TableSprite>();
    ASSERT_EQ(flying.size(), 1u);
    EXPECT_EQ(flying[0]->spriteName(), LayerLook::of("PositiveFlying").getSprite(1));
    // Two empty names would be equal as well, so the line above proves nothing without this one.
    EXPECT_TRUE(flying[0]->spriteName());
}

} // namespace
} // namespace game
