#pragma once

#include "game/farm/fwd.h"

namespace game {

// Lessons about the farm's buildings. Each chain begins when the task that builds something is done, and
// goes on for as long as the player follows. It comes once: nothing of it is stored.
struct BuilderTutorials {
    // Whether the task begins one.
    static bool startTaskTutorial(const SerTask& finished);
};

} // namespace game
