#pragma once

#include "game/scenes/scene_route.h"

namespace game {

// Takes a life for a level, or helps the player to one.
class LivesRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;

    // True when a life was taken, or costs nothing at present: the level may start.
    void startUseLifeRoute(CallbackSuccess callback);
    // Only shows them.
    void startShowLifePopUpRoute(CallbackSuccess callback);

private:
    Task<bool> getLives(bool useLife);
    Task<bool> refill();
};

} // namespace game
