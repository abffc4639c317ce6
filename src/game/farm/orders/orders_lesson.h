#pragma once

#include "engine/frame/task.h"
#include "game/fwd.h"

namespace game {

class ChooseLevelScene;

// Leads to the notice board, and lets the player send his first order.
Task<bool> sendFirstOrder(ChooseLevelScene& hub);

} // namespace game
