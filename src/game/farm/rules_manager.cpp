#include "game/farm/rules_manager.h"

#include "framework/json/json_resource.h"

namespace game {

void CrystalsPriceTime::fromJSON(const JSONObject& json) {
    price = json.getInt("price");
    time = json.getLong("time");
}

void CrystalsPricelist::fromJSON(const JSONObject& json) {
    prices = JSONArray::read<CrystalsPriceTime>(json.getArray("prices"));
    additionalHour = json.getInt("additionalHour");
}

void Rules::fromJSON(const JSONObject& json) {
    crystalsPrices = JSONObject::read<CrystalsPricelist>(json.getObject("crystalsPrices"));
}

LoadingTaskPtr RulesManager::getLoadingTask() {
    return LoadingTaskSimple::createSync(
        [] { Instance().rules = JsonResource::readResourceFromFile<Rules>("rules"); });
}

} // namespace game
