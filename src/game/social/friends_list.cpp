#include "game/social/friends_list.h"

#include "framework/values/random.h"
#include "game/player/api.h"
#include "game/player/player.h"

#include <algorithm>
#include <set>

namespace game {

bool FriendsList::containsFriend(const Friends& list, std::string_view playerId) {
    return std::ranges::any_of(list, [&](const auto& one) { return one->playerId == playerId; });
}

void FriendsList::removeFriend(std::string_view playerId) {
    for (Friends* list : {&socialFriends, &gameFriends, &allFriends}) {
        std::erase_if(*list, [&](const auto& one) { return one->playerId == playerId; });
    }
}

void FriendsList::fromJSON(const JSONObject& json) {
    std::set<std::string> known{"", Api::Instance().currentPlayer().playerId};
    auto read = [&](std::string_view key) {
        Friends list;
        for (PlayerShort& player : JSONArray::read<PlayerShort>(json.getArray(key))) {
            if (known.insert(player.playerId).second) {
                list.push_back(std::make_shared<PlayerShort>(std::move(player)));
            }
        }
        return list;
    };
    socialFriends = read("social");
    gameFriends = read("game");
    randomFriends = read("random");
    URandom::shuffleArray(randomFriends);
    allFriends = socialFriends;
    allFriends.insert(allFriends.end(), gameFriends.begin(), gameFriends.end());
}

} // namespace game
