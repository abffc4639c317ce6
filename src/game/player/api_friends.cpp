#include "game/player/api_friends.h"

#include "engine/values/log.h"
#include "game/player/api.h"
#include "game/social/friends_list.h"
#include "game/social/request_info.h"

namespace game {

namespace {

void ask(const char* url, const JSONObject& data, CallbackSuccess callback) {
    Api::Instance().apiAuthRequest(
        Api::LONG_TIMEOUT, url, data,
        [callback = std::move(callback)](bool success, const JSONType&, Api::ApiRequestStatus) {
            callback(success);
        });
}

} // namespace

void ApiFriends::getFriendsInfoByServiceIds(const std::vector<std::string>& ids,
                                            CallbackFriendsList callback) {
    JSONObject data;
    data.set("ids", JSONArray::toArray(ids));
    Api::Instance().apiAuthRequest(
        Api::LONG_TIMEOUT, "/play/friends2/", data,
        [callback = std::move(callback)](bool success, const JSONType& result,
                                         Api::ApiRequestStatus) {
            std::optional<FriendsList> list;
            attempt([&] {
                if (success) {
                    list = JSONObject::read<FriendsList>(result.toObject());
                }
            });
            callback(list ? &*list : nullptr);
        });
}

void ApiFriends::sendRequest(RequestType type, const std::string& toId, CallbackSuccess callback) {
    JSONObject data;
    data.set("type", static_cast<int>(type));
    data.set("to", toId);
    ask("/play/request/send/", data, std::move(callback));
}

void ApiFriends::addFriend(const RequestInfo& request, Delegate<Friendship> callback) {
    JSONObject data;
    data.set("requestToken", request.token);
    data.set("friendId", request.fromId);
    Api::Instance().apiAuthRequest(
        Api::LONG_TIMEOUT, "/play/request/friend/add/", data,
        [callback = std::move(callback)](bool success, const JSONType& result,
                                         Api::ApiRequestStatus) {
            auto friendship = Friendship::Failed;
            attempt([&] {
                std::optional<JSONObject> answer = result.toObject();
                if (success && answer && answer->getBool("friendAdded")) {
                    friendship = Friendship::Added;
                } else if (success && answer && answer->getBool("isOtherFull")) {
                    friendship = Friendship::OtherIsFull;
                }
            });
            callback(friendship);
        });
}

void ApiFriends::deleteFriend(const std::string& friendId, CallbackSuccess callback) {
    JSONObject data;
    data.set("friendId", friendId);
    ask("/play/request/friend/delete/", data, std::move(callback));
}

} // namespace game
