#pragma once

#include "game/scenes/mini_route.h"

#include <vector>

namespace game {

// Runs the steps of a flow one after another; the final callback may be empty. The first step starts
// within the call, and a step that is done at once lets the next one start at once. But nothing comes over
// what the player has opened himself, in the frame of his press, or while he leaves: it waits until he is
// done with it.
//
// Only a step's first call of its callback counts. A step that never calls it ends the run there,
// without a word: so does a scene that is left while a step still shows something.
struct MiniRouteRunner {
    static void startMiniRoute(GameScene& scene, MiniRouteParams args, std::vector<MiniRoute> list,
                               CallbackVoid callback);
    static void startRoutes(GameScene& scene, std::vector<Route> list, CallbackVoid callback);
};

} // namespace game
