#pragma once

#include "framework/core/singleton.h"
#include "framework/services/loading/loading_task.h"
#include "game/fwd.h"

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
