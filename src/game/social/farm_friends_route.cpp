#include "game/social/farm_friends_route.h"

#include "game/social/friend_visit_scene.h"

#include <utility>

namespace game {

void FarmFriendsRoute::startRoute(FarmFriendsPopUp::Params args, CallbackSuccess callback) {
    start([=, this] { return showFriends(args); }, std::move(callback));
}

Task<bool> FarmFriendsRoute::showFriends(FarmFriendsPopUp::Params args) {
    Task<std::shared_ptr<const PlayerShort>> choosing =
        FarmFriendsPopUp::createPopUp(scene(), args);
    std::shared_ptr<const PlayerShort> visited = co_await choosing;
    if (visited) {
        FriendVisitScene::openVisitFriend({*visited});
    }
    co_return !visited;
}

} // namespace game
