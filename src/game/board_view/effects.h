#pragma once

#include "game/board_view/fwd.h"
#include "match3/board/host/effect.h"

namespace game {

// What shows each effect that the rules name.
const EffectTable<AnimationExtension>& boardEffects();

} // namespace game
