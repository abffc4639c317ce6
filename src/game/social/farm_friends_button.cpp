#include "game/social/farm_friends_button.h"

#include "game/social/farm_friends_route.h"

namespace game {

void FarmFriendsButton::open(GameScene& hub) {
    hub.route<FarmFriendsRoute>().startRoute({}, [](bool) {});
}

} // namespace game
