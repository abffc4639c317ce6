#pragma once

#include "game/farm/fwd.h"
#include "game/scenes/mini_route.h"

#include <cstddef>

namespace game {

// A scene often goes on when its task is done already: people talk about what has changed. If the game
// ends there, the hub opens with the rest.
struct UnfinishedScene {
    static void remember(const SerTask& task, std::size_t nextStep);
    static void forget();
    // As a step of the launch routes. Those after it wait for the next visit, since a scene leads on.
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);
};

} // namespace game
