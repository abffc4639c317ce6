#include "game/player/promo_games.h"

#include "framework/texts/translation.h"
#include "framework/values/random.h"

#include <algorithm>

namespace game {

namespace {

ApplicationPackage readPackage(const JSONObject& json) {
    return {.iosSchema = json.getText("iosSchema"),
            .androidPackage = json.getText("androidPackage"),
            .iosAppStoreId = json.getText("iosAppStoreId"),
            .fbLink = json.getText("fbLink")};
}

} // namespace

void PromoGame::fromJSON(const JSONObject& json) {
    // Newer pictures stand beside those that older versions of the game show.
    auto newest = [&](const std::string& key) {
        return json.getString(json.hasKey(key + "_v2") ? key + "_v2" : key);
    };
    package = readPackage(json.getObject("package").value_or(JSONObject()));
    title = json.getString("title");
    description = json.getString("description");
    smallIcon = newest("image");
    bigIcon = newest("bigImage");
    customId = json.getString("customId");

    std::optional<JSONObject> localized = json.getObject("descriptionLocalized");
    if (localized && localized->hasKey(Translation::language())) {
        description = localized->getString(Translation::language());
    }
}

void PromoGames::fromJSON(const JSONObject& json) {
    std::optional<JSONObject> zones = json.getObject("zones");
    std::optional<JSONObject> games = json.getObject("games");
    if (!zones || !games) {
        return;
    }
    // A game that stands in several zones is one, and one without both pictures is none.
    std::map<std::string, PromoGamePtr> read;
    for (const std::string& id : games->Keys()) {
        auto game = std::make_shared<PromoGame>(JSONObject::read<PromoGame>(games->getObject(id)));
        if (game->smallIcon && game->bigIcon) {
            read[id] = game;
        }
    }
    for (std::string_view zone : {ZoneRight, ZoneBottom, ZonePopup, ZoneCustom}) {
        for (const OptionalText& id : JSONArray::readString(zones->getArray(zone))) {
            if (auto game = read.find(id.value_or("")); game != read.end()) {
                getZone(zone).push_back(game->second);
            }
        }
    }
}

std::vector<PromoGamePtr>& PromoGames::getZone(std::string_view zone) {
    return zoneGames_[std::string(zone)];
}

PromoGamePtr PromoGames::getPromo(std::string_view zone) {
    const std::vector<PromoGamePtr>& games = getZone(zone);
    return games.empty() ? nullptr : URandom::getArrayRandomElement(games);
}

PromoGamePtr PromoGames::getGameByCustomId(std::string_view id) {
    const std::vector<PromoGamePtr>& games = getZone(ZoneCustom);
    auto game =
        std::ranges::find_if(games, [&](const PromoGamePtr& one) { return one->customId == id; });
    return game == games.end() ? nullptr : *game;
}

} // namespace game
