#include "game/shops/bonus_gift.h"

namespace game {

void BonusGift::fromJSON(const JSONObject& json) {
    coins = json.getInt("coins");
    unlimitedLivesTime = json.getLong("unlimitedLives");
    crystals = json.getInt("crystals");
    boosters.clear();
    std::optional<JSONArray> given = json.getArray("boosters");
    for (int index = 0; given && index < given->Count(); ++index) {
        if (std::optional<JSONObject> booster = given->getObject(index)) {
            bool isLong = booster->hasKey("serverId") && booster->hasKey("quantity");
            boosters.set(Booster(booster->getInt(isLong ? "serverId" : "id")),
                         booster->getInt(isLong ? "quantity" : "q"));
        }
    }
}

JSONObject BonusGift::toJSON() const {
    JSONObject json;
    if (coins > 0) {
        json.set("coins", coins);
    }
    if (unlimitedLivesTime > 0) {
        json.set("unlimitedLives", unlimitedLivesTime);
    }
    if (crystals > 0) {
        json.set("crystals", crystals);
    }
    if (!boosters.empty()) {
        JSONArray given;
        for (const auto& [booster, quantity] : boosters) {
            JSONObject entry;
            entry.set("id", static_cast<int>(booster));
            entry.set("q", quantity);
            given.Add(entry);
        }
        json.set("boosters", given);
    }
    return json;
}

} // namespace game
