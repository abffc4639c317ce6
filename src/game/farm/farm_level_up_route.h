#pragma once

#include "framework/core/callbacks.h"
#include "game/fwd.h"

namespace game {

// Celebrates a new level of the farm, which can't grow yet.
struct FarmLevelUpRoute {
    static void route(GameScene& /*scene*/, CallbackVoid callback) { callback(); }
};

} // namespace game
