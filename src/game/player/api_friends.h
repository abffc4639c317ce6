#pragma once

#include "framework/signals/callbacks.h"
#include "game/social/fwd.h"

#include <string>
#include <vector>

namespace game {

enum class RequestType;

// What the server does for friends. Each answers once, and false without a connection.
struct ApiFriends {
    // Nothing when it failed.
    using CallbackFriendsList = Delegate<const FriendsList*>;
    static void getFriendsInfoByServiceIds(const std::vector<std::string>& ids,
                                           CallbackFriendsList callback);

    static void sendRequest(RequestType type, const std::string& toId, CallbackSuccess callback);
    enum class Friendship { Failed, Added, OtherIsFull };
    static void addFriend(const RequestInfo& request, Delegate<Friendship> callback);
    static void deleteFriend(const std::string& friendId, CallbackSuccess callback);
};

} // namespace game
