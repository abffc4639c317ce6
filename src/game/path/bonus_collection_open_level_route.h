#pragma once

#include "game/scenes/scene_route.h"

namespace game {

// Leads to the next level of the path, or to new lives when there are none.
class BonusCollectionOpenLevelRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;

    // Answers whether the player goes on to the level.
    void startOpenLevelRoute(CallbackSuccess callback);
    // Tells of the lives. Answers whether there are some.
    void startLivesRoute(CallbackSuccess callback);

private:
    Task<bool> openLevel();
    Task<bool> showLives();
    Task<bool> offerLevel();
};

} // namespace game
