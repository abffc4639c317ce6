#pragma once

#include "framework/loading/loading_task.h"
#include "framework/values/singleton.h"
#include "game/player/fwd.h"

namespace game {

// Friends can't be found yet.
class FriendsManager : public Singleton<FriendsManager> {
public:
    static void relogin() { removeInstance(); }

    static LoadingTaskPtr getLoadFriendsInBackgroundTask() {
        return LoadingTaskSimple::createEmpty();
    }
    bool canDeleteFriend(const PlayerShort&) { return false; }
    bool canAddFriend(const PlayerShort&) { return false; }
    void sendFriendRequest(const PlayerShort&) {}
    void deleteFriend(const PlayerShort&) {}
};

} // namespace game
