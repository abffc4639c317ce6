#pragma once

#include "game/scenes/scene_route.h"

namespace game {

// Celebrates a new level of the farm, if there is experience for one, and then lets the farm rise. Calls
// back in any case.
class FarmLevelUpRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    static void route(GameScene& scene, CallbackVoid callback);
    static Task<> show(GameScene& scene); // the same, to wait for

private:
    Task<bool> celebrate();
};

} // namespace game
