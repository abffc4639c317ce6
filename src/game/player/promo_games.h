#pragma once

#include "framework/device/application_package.h"
#include "framework/json/json_object.h"
#include "game/fwd.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace game {

// Another game that the server would like to be shown.
struct PromoGame : JSONSupport {
    void fromJSON(const JSONObject& json) override;

    ApplicationPackage package;
    OptionalText title;
    OptionalText description; // in the player's language, if there is one
    OptionalText smallIcon;   // addresses
    OptionalText bigIcon;
    OptionalText customId; // names the pop-up made for this game
};
using PromoGamePtr = std::shared_ptr<const PromoGame>;

// The list that comes with each login: which games to show in which place.
class PromoGames : public JSONSupport {
public:
    static constexpr std::string_view ZoneRight = "right";
    static constexpr std::string_view ZoneBottom = "bottom";
    static constexpr std::string_view ZonePopup = "popup";
    static constexpr std::string_view ZoneCustom = "custom";

    void fromJSON(const JSONObject& json) override;

    // Those who draw from a list may weigh and shuffle it.
    std::vector<PromoGamePtr>& getZone(std::string_view zone);
    std::vector<PromoGamePtr>& getAllPromos() { return getZone(ZonePopup); }
    PromoGamePtr getPromo(std::string_view zone); // any one, or null
    PromoGamePtr getGameByCustomId(std::string_view id);

private:
    std::map<std::string, std::vector<PromoGamePtr>, std::less<>> zoneGames_;
};

} // namespace game
