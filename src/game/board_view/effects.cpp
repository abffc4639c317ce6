/*
 * Ties the effect names of the rules to the animation classes of the board view, so that the rules
 * need not know how anything is drawn. boardEffects hands out one table for the whole program, and
 * each row pairs an effect with the extension that shows it.
 */
#include "game/board_view/effects.h"

#include "game/board_view/aims_animation.h"
#include "game/board_view/chocolate_maker_animation.h"
#include "game/board_view/color_eater_animation.h"
#include "game/board_view/default_fruit_detonation_animation.h"
#include "game/board_view/end_level_animation.h"
#include "game/board_view/fall_down_animation.h"
#include "game/board_view/flying_layer_animation.h"
#include "game/board_view/fruit_creator_animation.h"
#include "game/board_view/plate_animation.h"
#include "game/board_view/score_animation.h"
#include "game/board_view/shuffle_animation.h"
#include "game/board_view/swipe_task.h"
#include "game/board_view/timer_fruit_animation.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/default_swipe_combos.h"
#include "match3/features/base/layers_algorithm_extension.h"
#include "match3/features/chocolate.h"
#include "match3/features/timer_fruits.h"

namespace game {

// A new effect needs its extension's header above and a row of its own here.
const EffectTable<AnimationExtension>& boardEffects() {
    // The table is built at the first call, once even if several threads arrive together, and
    // later calls get the same object. It lives until the program ends, so callers can hold the
    // reference instead of copying the table.
    static const EffectTable<AnimationExtension> effects{
        {SwipeEffect, shownBy<SwipeTask>},
        {FallDownEffect, shownBy<FallDownAnimation>},
        {ScoreEffect, shownBy<ScoreAnimation>},
        {EndLevelEffect, shownBy<EndLevelAnimation>},
        {ShuffleEffect, shownBy<ShuffleAnimation>},
        {AimsEffect, shownBy<AimsAnimation>},
        {DetonationEffect, shownBy<DefaultFruitDetonationAnimation>},
        {LayersEffect, shownBy<Layers_BasicAnimationExtension>},
        {FlyingLayerEffect, shownBy<FlyingLayer_BasicAnimation>},
        {ColorEaterEffect, shownBy<ColorEater_BasicAnimation>},
        {FruitCreatorEffect, shownBy<FruitCreator_BasicAnimation>},
        {PlateEffect, shownBy<Plate_BasicAnimation>},
        {ChocolateMakerEffect, shownBy<ChocolateMaker_BasicAnimationExtension>},
        {CustomFruitEffect, shownBy<CustomFruit_BasicAnimation>},
        {TimerFruitEffect, shownBy<TimerFruit_BasicAnimation>},
    };
    return effects;
}

} // namespace game
