#pragma once

#include "game/scenes/scene_route.h"
#include "game/social/farm_friends_pop_up.h"

namespace game {

// Shows the friends, and leads to the farm of the one whom the player wants to visit.
class FarmFriendsRoute : public SceneRoute {
public:
    using SceneRoute::SceneRoute;

    // Answers whether the player has stayed.
    void startRoute(FarmFriendsPopUp::Params args, CallbackSuccess callback);

private:
    Task<bool> showFriends(FarmFriendsPopUp::Params args);
};

} // namespace game
