#pragma once

#include "game/scenes/mini_route.h"

namespace game {

// Asks a player who has just won whether he would rate the game: not too early, and not too often.
struct RateMiniRoute {
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);
    static bool isTimeToShow(const MiniRouteParams& args);
    // By the store's own prompt, or else a pop-up that leads to the store.
    static void startRateRoute(GameScene& scene, CallbackVoid callback);
    static bool isRated();
};

} // namespace game
