#include "game/farm/rules.h"

#include "engine/values/random.h"
#include "framework/texts/translation.h"

#include <algorithm>

namespace game {

namespace {

// A level is a position, whatever number its entry carries.
template <class Info> const Info* ofLevel(const std::vector<Info>& levels, int level) {
    return level >= 1 && level <= std::ssize(levels) ? &levels[static_cast<std::size_t>(level - 1)]
                                                     : nullptr;
}

// Of two with the same id, the later counts.
template <class Info> const Info* withId(const std::vector<Info>& infos, int id) {
    auto found = std::find_if(infos.rbegin(), infos.rend(),
                              [id](const Info& info) { return info.id == id; });
    return found == infos.rend() ? nullptr : &*found;
}

PlacesForSale readPlaces(const JSONObject& json, std::string_view free, std::string_view prices) {
    return {json.getInt(free), JSONArray::readInt(json.getArray(prices))};
}

OrdersLevelRule::IntPair readPair(const JSONObject& json, std::string_view key) {
    std::optional<JSONArray> array = json.getArray(key);
    return array && array->Count() >= 2
               ? OrdersLevelRule::IntPair{array->getInt(0), array->getInt(1)}
               : OrdersLevelRule::IntPair{};
}

// The file names only the levels from which on other orders come. At most one rule begins at each
// level; a second one for the same level begins with the next.
std::vector<OrdersLevelRule> forEachLevel(const std::vector<OrdersLevelRule>& rules, int highest) {
    std::vector<OrdersLevelRule> expanded;
    std::size_t current = 0;
    for (int level = 0; !rules.empty() && level <= highest; ++level) {
        if (current + 1 < rules.size() && rules[current + 1].minLevel <= level) {
            ++current;
        }
        expanded.push_back(rules[current]);
    }
    return expanded;
}

} // namespace

std::optional<int> PlacesForSale::price(int place, int bought) const {
    return place == free + bought && bought >= 0 && bought < std::ssize(prices)
               ? std::optional(prices[static_cast<std::size_t>(bought)])
               : std::nullopt;
}

int OrdersLevelRule::IntPair::getRandomInRange() const { return globalRandom().range(min, max); }

std::string BarnProduct::title() const { return Translation::_(idName); }
std::string FactoryInfo::title() const { return Translation::_(idName); }
std::string AnimalHouseInfo::title() const { return Translation::_(idName); }

const FarmLevelBenefit* Rules::getFarmLevelInfo(int level) const {
    return ofLevel(farmLevels, level);
}
const BarnCapacityInfo* Rules::getBarnCapacityInfo(int level) const {
    return ofLevel(barnCapacityLevels, level);
}
const OrdersLevelRule* Rules::getOrderLevelRule(int farmLevel) const {
    return ofLevel(ordersLevelRules, farmLevel + 1);
}
const BarnProduct* Rules::getProductInfo(int id) const { return withId(barnProducts, id); }
const FactoryInfo* Rules::getFactoryInfo(int id) const { return withId(factories, id); }
const AnimalHouseInfo* Rules::getAnimalHouseInfo(int id) const { return withId(animalHouses, id); }

void Rules::fromJSON(const JSONObject& json) {
    config = JSONObject::read<RulesConfig>(json.getObject("config"));
    farmLevels = JSONArray::read<FarmLevelBenefit>(json.getArray("farmLevel"));
    barnProducts = JSONArray::read<BarnProduct>(json.getArray("barnProducts"));
    factories = JSONArray::read<FactoryInfo>(json.getArray("factories"));
    animalHouses = JSONArray::read<AnimalHouseInfo>(json.getArray("animalHouses"));
    barnCapacityLevels = JSONArray::read<BarnCapacityInfo>(json.getArray("barnCapacity"));
    crystalsPrices = JSONObject::read<CrystalsPricelist>(json.getObject("crystalsPrices"));
    ordersProducts = JSONArray::readInt(json.getArray("ordersProducts"));
    ordersRewards = JSONArray::readInt(json.getArray("ordersRewards"));
    ordersLevelRules = forEachLevel(JSONArray::read<OrdersLevelRule>(json.getArray("orders")),
                                    farmLevels.empty() ? -1 : farmLevels.back().level);
}

void RulesConfig::fromJSON(const JSONObject& json) {
    totalFields = json.getInt("totalFields");
    initialBarnCapacity = json.getInt("initialBarnCapacity");
    cancelOrderWaitTime = json.getLong("cancelOrderWaitTime");
}

void FarmLevelBenefit::fromJSON(const JSONObject& json) {
    level = json.getInt("level");
    experience = json.getInt("experience");
    crystals = json.getInt("crystals");
    unlockFields = JSONArray::readInt(json.getArray("unlockFields"));
}

void BarnProduct::fromJSON(const JSONObject& json) {
    id = json.getInt("id");
    idName = json.getText("name");
    type = static_cast<BarnProductType>(json.getInt("type"));
    minLevel = json.getInt("minLevel");
    sellPrice = json.getInt("sellPrice");
    buyPrice = json.getInt("buyPrice");
    productionPrice = json.getInt("productionPrice");
    productionTime = json.getLong("time");
    producedQuantity = json.getInt("producedQuantity");
    experience = json.getInt("experience");
    ingredients = JSONArray::read<ProductQuantity>(json.getArray("ingredients"));
}

void FactoryInfo::fromJSON(const JSONObject& json) {
    id = json.getInt("id");
    idName = json.getText("name");
    productsIds = JSONArray::readInt(json.getArray("products"));
    boxes = readPlaces(json, "freeBoxes", "priceBox");
    shelves = readPlaces(json, "freeShelves", "priceShelf");
}

void AnimalHouseInfo::fromJSON(const JSONObject& json) {
    id = json.getInt("id");
    idName = json.getText("name");
    productId = json.getInt("product");
    ingredientId = json.getInt("ingredient");
    productionTime = json.getLong("productionTime");
    animals = readPlaces(json, "freeAnimals", "priceAnimal");
}

void BarnCapacityInfo::fromJSON(const JSONObject& json) {
    level = json.getInt("level");
    storage = json.getInt("storage");
    tools = JSONArray::read<ProductQuantity>(json.getArray("tools"));
}

void CrystalsPriceTime::fromJSON(const JSONObject& json) {
    price = json.getInt("price");
    time = json.getLong("time");
}

void CrystalsPricelist::fromJSON(const JSONObject& json) {
    prices = JSONArray::read<CrystalsPriceTime>(json.getArray("prices"));
    additionalHour = json.getInt("additionalHour");
}

void OrdersLevelRule::fromJSON(const JSONObject& json) {
    minLevel = json.getInt("minLevel");
    maxOrders = json.getInt("maxOrders");
    maxItems = json.getInt("maxItems");
    crystalsPerOrder = readPair(json, "crystalsPerOrder");
    normalProfit = readPair(json, "normalProfit");
    materialsProbability = json.getFloat("materialsProbability");
    extendBarnProbability = json.getFloat("extendBarnProbability");
    maxExtendBarnCount = json.getInt("maxExtendBarnCount");
    extendBarnProfit = readPair(json, "extendBarnProfit");
}

} // namespace game
