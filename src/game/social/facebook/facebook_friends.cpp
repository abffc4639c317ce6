#include "game/social/facebook/facebook_friends.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "framework/json/json_object.h"
#include "framework/native/anr_check.h"

#include <fmt/format.h>

#include <exception>

namespace game {

namespace {

SocialFriend readFriend(const JSONObject& json) {
    SocialFriend person;
    person.id = json.getText("id");
    person.name = json.getText("name");
    person.firstName = json.getText("first_name");
    JSONObject picture = json.getObject("picture").value_or(JSONObject());
    person.photo = picture.getObject("data").value_or(JSONObject()).getText("url");
    return person;
}

// The first page; nothing when the network fails.
Task<std::optional<SocialFriends::Friends>> loadFriends(std::string path, std::string photoSize,
                                                        std::string limit) {
    OrderedMap<std::string, std::string> fields{
        {"fields", fmt::format("name,first_name,picture.width({0}).height({0})", photoSize)},
        {"limit", limit}};
    try {
        Task<SocialSdk::GraphAnswer> asking =
            platform().social->request(SocialSdk::Method::Get, std::move(path), std::move(fields));
        const SocialSdk::GraphAnswer& answer = co_await asking;
        JSONObject result = JSONType::toObject(answer.result).value_or(JSONObject());
        std::optional<JSONArray> people = result.getArray("data");
        if (answer.error.value_or("").empty() && people) {
            SocialFriends::Friends friends;
            for (std::int32_t i = 0; i < people->Count(); ++i) {
                friends.push_back(readFriend(people->getObject(i).value_or(JSONObject())));
            }
            co_return friends;
        }
    } catch (const std::exception& failure) {
        logFailure(failure);
    }
    co_return std::nullopt;
}

} // namespace

Task<bool> FacebookFriends::initFriends() {
    AnrCheck::setMessage("FB.loadFr");
    Task<std::optional<Friends>> loading =
        loadFriends("/me/friends", params_.friendPhotoSize, params_.friendsMax);
    const std::optional<Friends>& loaded = co_await loading;
    gameFriends_ = loaded.value_or(Friends());
    co_return loaded.has_value();
}

Task<bool> FacebookFriends::initInvitableFriends() {
    Task<std::optional<Friends>> loading = loadFriends(
        "/me/invitable_friends", params_.invitablePhotoSize, params_.invitableFriendsMax);
    const std::optional<Friends>& loaded = co_await loading;
    invitableFriends_ = loaded.value_or(Friends());
    co_return loaded.has_value();
}

} // namespace game
