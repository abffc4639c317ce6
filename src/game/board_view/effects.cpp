#include "game/board_view/effects.h"

namespace game {

const EffectTable<AnimationExtension>& boardEffects() {
    static const EffectTable<AnimationExtension> effects{};
    return effects;
}

} // namespace game
