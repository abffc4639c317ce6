#pragma once

#include "game/fwd.h"

namespace game {

// What leads a new player through his first levels.
struct TutorialManager {
    // Below level 5 an arrow points at what leads on: the next level or, for who has stars, the tasks.
    static bool isTimeToShowPlayArrow();
    static bool isTimeToShowTasksArrow();
};

} // namespace game
