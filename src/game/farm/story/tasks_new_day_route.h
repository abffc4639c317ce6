#pragma once

#include "game/scenes/fwd.h"
#include "game/scenes/mini_route.h"

namespace game {

// When all tasks of a day are done: a scene closes the day, the player gets its gift, and another
// scene opens the next one.
struct TasksNewDayRoute {
    static void route(GameScene& scene, CallbackVoid callback);
};

} // namespace game
