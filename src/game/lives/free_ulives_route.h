#pragma once

#include "game/scenes/mini_route.h"

namespace game {

// Welcomes players who were away for days with an hour of unlimited lives.
struct FreeULivesRoute {
    static bool isTimeForULives();
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);
};

} // namespace game
