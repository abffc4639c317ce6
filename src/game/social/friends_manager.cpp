#include "game/social/friends_manager.h"

#include "engine/values/log.h"
#include "framework/loading/loading_task.h"
#include "game/analytics/analytics_manager.h"
#include "game/player/api.h"
#include "game/player/api_friends.h"
#include "game/player/api_pending_actions.h"
#include "game/player/player.h"
#include "game/social/request_info.h"
#include "game/social/requests_manager.h"

#include <utility>

namespace game {

LoadingTaskPtr FriendsManager::getLoadFriendsInBackgroundTask() {
    return LoadingTaskSimple::createSync([] { Instance().forceReloadFriends([] {}); });
}

void FriendsManager::forceReloadFriends(CallbackVoid callback) {
    if (loadFriendsCallbacks_) {
        loadFriendsCallbacks_->push_back(std::move(callback));
        return;
    }
    loadFriendsCallbacks_ = std::make_shared<std::vector<CallbackVoid>>(1, std::move(callback));
    ApiFriends::getFriendsInfoByServiceIds(
        {}, [this, reload = std::weak_ptr(loadFriendsCallbacks_)](const FriendsList* found) {
            if (reload.expired()) {
                return;
            }
            if (found) {
                setFriends(*found);
            }
            std::shared_ptr<std::vector<CallbackVoid>> waiting =
                std::exchange(loadFriendsCallbacks_, nullptr);
            for (const CallbackVoid& answered : *waiting) {
                answered();
            }
        });
}

void FriendsManager::setFriends(const FriendsList& friends) {
    friends_ = friends;
    areFriendsLoaded_ = true;
}

void FriendsManager::ensureFriendsLoaded(CallbackVoid callback) {
    if (areFriendsLoaded_) {
        callback();
    } else {
        forceReloadFriends(std::move(callback));
    }
}

std::shared_ptr<const PlayerShort> FriendsManager::getRandomFriend() {
    const Friends& all = friends_.randomFriends;
    if (all.empty()) {
        return nullptr;
    }
    return all[nextRandomFriend_++ % all.size()];
}

bool FriendsManager::isMe(const PlayerShort& player) {
    return player.playerId == Api::Instance().currentPlayer().playerId;
}

bool FriendsManager::isFbFriend(const PlayerShort& player) {
    return player.socialAccount != nullptr;
}

bool FriendsManager::canAddFriendIfHasSlots(const PlayerShort& player) const {
    return !isFbFriend(player) && !isMe(player) && !friends_.isFriend(player.playerId) &&
           RequestsManager::Instance().canSendRequest(RequestType::FriendRequest, player.playerId);
}

bool FriendsManager::canAddFriend(const PlayerShort& player) const {
    return canAddFriendIfHasSlots(player) &&
           Api::Instance().currentPlayer().friends.size() < MAX_FRIENDS;
}

bool FriendsManager::canDeleteFriend(const PlayerShort& player) const {
    return !isFbFriend(player) && !isMe(player) && friends_.isGameFriend(player.playerId);
}

void FriendsManager::sendFriendRequest(const PlayerShort& player) {
    if (canAddFriend(player)) {
        RequestsManager::Instance().sendRequest(RequestType::FriendRequest, player.playerId);
        AnalyticsManager::Instance().logSocialEvent(SocialAnalyticsEvents::SendFriendRequest);
    }
}

void FriendsManager::deleteFriend(const PlayerShort& player) {
    std::string id = player.playerId; // it may be one of the list
    ApiFriends::deleteFriend(id, [](bool) {
        ApiPendingActions::Instance().updatePlayerFromBackend(Api::BACKGROUND_ACTION_TIMEOUT);
    });
    friends_.removeFriend(id);
}

void FriendsManager::confirmFriendRequest(const RequestInfo& request, CallbackSuccess callback) {
    AnalyticsManager::Instance().logSocialEvent(SocialAnalyticsEvents::AcceptFriendRequest);
    ApiFriends::addFriend(request,
                          [id = request.fromId, callback = std::move(callback)](bool isAdded) {
                              logInfo((isAdded ? "Friend added: " : "Friend failed: ") + id);
                              if (isAdded) {
                                  Instance().forceReloadFriends([] {});
                              }
                              callback(isAdded);
                          });
}

} // namespace game
