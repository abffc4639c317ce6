#pragma once

#include "engine/frame/task.h"
#include "game/fwd.h"

namespace game {

class ChooseLevelScene;

// Leads to the barn, and lets the player sell what he has just reaped. Not if there is more to choose from.
Task<bool> sellFirstCrop(ChooseLevelScene& hub);

} // namespace game
