#pragma once

#include "game/farm/fwd.h"

namespace game {

// Lessons about the farm's buildings, which begin with certain tasks. There are none yet.
struct BuilderTutorials {
    static bool startTaskTutorial(const SerTask& /*finished*/) { return false; }
};

} // namespace game
