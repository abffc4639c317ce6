#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

namespace game {

// Celebrates a new level of the farm, which can't grow yet.
struct FarmLevelUpRoute {
    static void route(GameScene& /*scene*/, CallbackVoid callback) { callback(); }
};

} // namespace game
