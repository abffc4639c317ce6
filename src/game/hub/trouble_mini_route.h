#pragma once

#include "game/scenes/mini_route.h"

namespace game {

// Says once an evening what would cost the player his progress without a word: a disk that takes nothing
// any more, or the game's own server that doesn't answer.
struct TroubleMiniRoute {
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);
};

} // namespace game
