#include "backend/friends.h"

#include "backend/neighbours.h"
#include "engine/values/guid.h"
#include "engine/values/log.h"

#include <algorithm>

namespace backend {

namespace {

bool isFriend(const Player& player, const std::string& id) {
    return std::ranges::count(player.friends, id) > 0;
}

void befriend(Player& player, const std::string& id) {
    if (!isFriend(player, id)) {
        player.friends.push_back(id);
    }
}

} // namespace

std::optional<JSONObject> listFriends(Database& database, Account& account, const JSONObject&) {
    std::vector<PlayerShort> friends;
    for (const std::string& id : account.player.friends) {
        try {
            if (std::optional<Account> found = Account::ofPlayer(database, id)) {
                friends.push_back(found->player); // only what others may know
            }
        } catch (const BrokenRecord& failure) { // until that friend brings it back
            engine::logFailure(failure);
        }
    }
    JSONObject lists;
    lists.set("game", friends);
    lists.set("random", neighbours());
    return lists;
}

std::optional<JSONObject> sendRequest(Database& database, Account& account,
                                      const JSONObject& data) {
    std::string to = data.getString("to").value_or("");
    std::optional<Account> receiver = Account::ofPlayer(database, to);
    if (!receiver || to == account.player.playerId) {
        return std::nullopt;
    }
    RequestInfo request;
    request.requestId = Guid::make().toString();
    request.token = Guid::make().toString();
    request.type = RequestInfo::getRequestType(data.getInt("type"));
    request.fromId = account.player.playerId;
    request.senderName = account.player.nickname;
    request.avatar = account.player.avatar;
    request.photo = account.player.photo;
    request.farmLevel = account.player.builder.farmLevel;

    // Asking again changes nothing.
    bool isAsked = std::ranges::any_of(receiver->player.requests, [&](const RequestInfo& open) {
        return open.fromId == request.fromId && open.type == request.type;
    });
    if (!isAsked) {
        receiver->player.requests.push_back(request);
        receiver->store(database);
    }
    return JSONObject();
}

std::optional<JSONObject> addFriend(Database& database, Account& account, const JSONObject& data) {
    std::string id = data.getString("friendId").value_or("");
    std::string token = data.getString("requestToken").value_or("");
    std::optional<Account> other = Account::ofPlayer(database, id);
    bool isAsked = std::ranges::any_of(account.player.requests, [&](const RequestInfo& open) {
        return open.type == RequestType::FriendRequest && open.fromId == id && open.token == token;
    });
    if (!other || (!isAsked && !isFriend(account.player, id))) {
        return std::nullopt;
    }
    befriend(account.player, id);
    befriend(other->player, account.player.playerId);
    other->store(database);

    JSONObject answer;
    answer.set("friendAdded", true);
    return answer;
}

std::optional<JSONObject> deleteFriend(Database& database, Account& account,
                                       const JSONObject& data) {
    std::string id = data.getString("friendId").value_or("");
    std::erase(account.player.friends, id);
    if (std::optional<Account> other = Account::ofPlayer(database, id);
        other && id != account.player.playerId) {
        std::erase(other->player.friends, account.player.playerId);
        other->store(database);
    }
    return JSONObject();
}

} // namespace backend
