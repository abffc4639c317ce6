#include "game/social/social_auth_data.h"

namespace game {

namespace {

void setKnown(JSONObject& json, std::string_view key, const OptionalText& text) {
    if (text) {
        json.set(key, *text);
    }
}

} // namespace

void SocialAuthData::fromJSON(const JSONObject& json) {
    providerId = json.getString("id");
    userId = json.getString("user");
    token = json.getString("token");
}

JSONObject SocialAuthData::toJSON() const {
    JSONObject json;
    setKnown(json, "id", providerId);
    setKnown(json, "user", userId);
    setKnown(json, "token", token);
    JSONObject data;
    setKnown(data, "country", userCountry);
    setKnown(data, "lang", userLanguage);
    json.set("data", data);
    return json;
}

} // namespace game
