#pragma once

#include "game/scenes/scene_route.h"

namespace game {

// Before a building opens: answers whether the farm's level is high enough, and tells the player if not.
class FarmLevelRequiredRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;
    void ensureLevelReached(int level, CallbackSuccess callback);
};

} // namespace game
