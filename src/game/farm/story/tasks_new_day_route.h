#pragma once

#include "game/scenes/fwd.h"
#include "game/scenes/mini_route.h"

namespace game {

// When all tasks of a day are done: night falls, the player gets the day's gift, and the sun rises on the
// next one.
struct TasksNewDayRoute {
    static void route(GameScene& scene, CallbackVoid callback);
};

} // namespace game
