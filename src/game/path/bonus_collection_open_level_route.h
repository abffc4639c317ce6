#pragma once

#include "game/path/bonus_collection_lives_pop_up.h"
#include "game/scenes/scene_route.h"

namespace game {

// Leads to the next level of the path, or to new lives when there are none.
class BonusCollectionOpenLevelRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;

    // Answers whether the player goes on to the level.
    void startOpenLevelRoute(CallbackSuccess callback);
    // Tells of the lives. Answers whether the player wants to play now.
    void startLivesRoute(CallbackSuccess callback);

private:
    Task<bool> openLevel();
    Task<BonusLivesChoice> showLives(); // nothing if it couldn't be done
    Task<bool> askForPlay();
    Task<bool> offerLevel();
};

} // namespace game
