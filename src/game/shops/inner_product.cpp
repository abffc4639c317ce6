/*
 * Turns a product into JSON and back, with each booster written as a pair of its number and
 * quantity. Without boosters or unlimited lives those keys are left out, and the category and
 * confirmation are neither written nor read.
 */
#include "game/shops/inner_product.h"

namespace game {

void InnerProduct::fromJSON(const JSONObject& json) {
    coinsPrice = json.getInt("coins");
    serverId = json.getText("id");
    // Boosters from an earlier read must not stay beside the new ones.
    boosterBenefits.clear();
    for (const auto& [booster, quantity] :
         JSONArray::readDictionaryFromInts(json.getArray("boosters"))) {
        addBoosterQuantity(Booster(booster), quantity);
    }
    unlimitedLivesTime = json.getLong("livesDuration");
}

JSONObject InnerProduct::toJSON() const {
    JSONObject json;
    json.set("coins", coinsPrice);
    json.set("id", serverId);
    if (!boosterBenefits.empty()) {
        JSONArray boosters;
        for (const auto& [booster, quantity] : boosterBenefits) {
            boosters.Add(JSONArray::toArray(std::vector{static_cast<int>(booster), quantity}));
        }
        json.set("boosters", boosters);
    }
    if (unlimitedLivesTime > 0) {
        json.set("livesDuration", unlimitedLivesTime);
    }
    return json;
}

} // namespace game
