#include "game/path/bonus_collection_event_data.h"

#include "framework/json/json_extensions.h"

namespace game {

void BonusCollectionEventData::fromJSON(const JSONObject& json) {
    refillPrice = json.getInt("refillPrice");
    refillDuration = json.getLong("refillDuration");
    levels = JsonExtensions::readArrayInt(json, "levels");
    prizes = JsonExtensions::readArray<BonusGift>(json, "prizes");
}

JSONObject BonusCollectionEventData::toJSON() const {
    JSONObject json;
    json.set("refillPrice", refillPrice);
    json.set("refillDuration", refillDuration);
    json.set("levels", JSONArray::toArray(levels));
    json.set("prizes", prizes);
    return json;
}

} // namespace game
