#pragma once

#include "framework/json/json_object.h"
#include "game/player/fwd.h"
#include "game/social/fwd.h"

#include <memory>
#include <string_view>
#include <vector>

namespace game {

using Friends = std::vector<std::shared_ptr<PlayerShort>>;

// Those whom the player can visit, as the server lists them. Everybody is in one list only, and the
// player himself in none.
class FriendsList : public IJsonSupportRead {
public:
    Friends socialFriends;
    Friends gameFriends;
    Friends allFriends; // the social ones, then the others
    Friends randomFriends;

    bool isGameFriend(std::string_view playerId) const {
        return containsFriend(gameFriends, playerId);
    }
    bool isFriend(std::string_view playerId) const { return containsFriend(allFriends, playerId); }
    static bool containsFriend(const Friends& list, std::string_view playerId);
    void removeFriend(std::string_view playerId);

    void fromJSON(const JSONObject& json) override;
};

} // namespace game
