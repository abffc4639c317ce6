#include "game/board_view/effects.h"

#include "game/board_view/aims_animation.h"
#include "game/board_view/default_fruit_detonation_animation.h"
#include "game/board_view/end_level_animation.h"
#include "game/board_view/fall_down_animation.h"
#include "game/board_view/score_animation.h"
#include "game/board_view/shuffle_animation.h"
#include "game/board_view/swipe_task.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/default_swipe_combos.h"

namespace game {

const EffectTable<AnimationExtension>& boardEffects() {
    static const EffectTable<AnimationExtension> effects{
        {SwipeEffect, shownBy<SwipeTask>},
        {FallDownEffect, shownBy<FallDownAnimation>},
        {ScoreEffect, shownBy<ScoreAnimation>},
        {EndLevelEffect, shownBy<EndLevelAnimation>},
        {ShuffleEffect, shownBy<ShuffleAnimation>},
        {AimsEffect, shownBy<AimsAnimation>},
        {DetonationEffect, shownBy<DefaultFruitDetonationAnimation>},
    };
    return effects;
}

} // namespace game
