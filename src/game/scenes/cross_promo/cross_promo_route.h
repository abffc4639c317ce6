#pragma once

#include "game/scenes/mini_route.h"

#include <string_view>

namespace game {

// When our other games are shown, and which.
struct CrossPromoRoute {
    // A launch step of the hub. Frennick is shown once as soon as the server lists it; after that one
    // game, or the list of all, every 36 hours to players who know this game well.
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);
    // Whenever there is nothing else to do.
    static void showPromo(GameScene& scene, CallbackVoid callback);

    // Whether the server lists this game and there is a pop-up for it.
    static bool isContainsConcretePromo(std::string_view customId);
    // The pictures of all listed games, so that they are there when a pop-up opens.
    static void preloadImages();
};

} // namespace game
