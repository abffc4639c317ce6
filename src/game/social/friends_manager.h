#pragma once

#include "engine/frame/task.h"
#include "engine/values/ordered_map.h"
#include "framework/signals/callbacks.h"
#include "framework/values/singleton.h"
#include "game/player/api_friends.h"
#include "game/player/fwd.h"
#include "game/social/friends_list.h"
#include "game/social/friends_rules.h"

#include <memory>
#include <vector>

namespace game {

// The player's friends, and others whose farms he may look at. Friendship is the server's: it is asked
// for, and the lists tell what has come of it when they are read the next time.
class FriendsManager : public Singleton<FriendsManager>, public FriendsRules {
public:
    static void relogin() { removeInstance(); }

    // After the login. The start doesn't wait for it.
    static LoadingTaskPtr getLoadFriendsInBackgroundTask();
    // Reads the lists anew. Whoever asks while they are on their way is called with the others. If it
    // fails, the lists stay as they were.
    void forceReloadFriends(CallbackVoid callback);
    void ensureFriendsLoaded(CallbackVoid callback);
    bool areFriendsLoaded() const { return areFriendsLoaded_; }

    const Friends& gameFriends() const { return friends_.allFriends; }
    // Somebody to visit, another one each time; null when there is nobody.
    std::shared_ptr<const PlayerShort> getRandomFriend();

    static bool isMe(const PlayerShort& player);
    static bool isFbFriend(const PlayerShort& player);
    static bool hasPlaceForFriends();
    bool canAddFriend(const PlayerShort& player) const;
    bool canAddFriendIfHasSlots(const PlayerShort& player) const;
    bool canDeleteFriend(const PlayerShort& player) const;

    // Each answers whether the server has done it.
    void sendFriendRequest(
        const PlayerShort& player, CallbackSuccess callback = [](bool) {});
    void deleteFriend(
        const PlayerShort& player, CallbackSuccess callback = [](bool) {});
    // Somebody has asked for it.
    static void confirmFriendRequest(const RequestInfo& request,
                                     Delegate<ApiFriends::Friendship> callback);

private:
    using Callbacks = std::vector<CallbackVoid>;

    Task<> reload(std::weak_ptr<Callbacks> waiting);
    void setFriends(const FriendsList& friends);

    // Friends at the social network, by the ids under which the server knows them.
    OrderedMap<std::string, std::shared_ptr<SocialFriend>> socialFriends_;
    FriendsList friends_;
    bool areFriendsLoaded_ = false;
    std::size_t nextRandomFriend_ = 0;
    // Who waits for the lists that are on their way. An answer that comes after a login as somebody else
    // finds nobody here.
    std::shared_ptr<Callbacks> loadFriendsCallbacks_;
};

} // namespace game
