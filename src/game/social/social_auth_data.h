#pragma once

#include "engine/values/text.h"
#include "framework/json/json_object.h"
#include "game/social/fwd.h"

#include <string_view>

namespace game {

// One of a player's logins, as the game's server is told of it.
class SocialAuthData : public JSONSupport {
public:
    static constexpr std::string_view ID_FACEBOOK = "facebook";
    static constexpr std::string_view ID_DEVICE = "device";
    static constexpr std::string_view ID_APPLE_LOGIN = "apple";
    static constexpr std::string_view ID_GOOGLE = "google";

    OptionalText providerId;
    OptionalText token;
    OptionalText userId;
    OptionalText userCountry;
    OptionalText userLanguage;

    void fromJSON(const JSONObject& json) override; // without country and language
    JSONObject toJSON() const override;
};

} // namespace game
