#pragma once

#include "framework/json/json_object.h"
#include "game/farm/barn/product_quantity.h"
#include "game/farm/fwd.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace game {

// What resources/rules.json says: how the farm grows, produces and trades. It is read once and never
// changes, so whoever has a pointer into it may keep it. Times are milliseconds, prices crystals.

struct RulesConfig final : IJsonSupportRead {
    int totalFields = 0;
    int initialBarnCapacity = 0;          // of a barn that has never been enlarged
    std::int64_t cancelOrderWaitTime = 0; // until a removed order makes room for another

    void fromJSON(const JSONObject& json) override;
};

struct FarmLevelBenefit final : IJsonSupportRead {
    int level = 0;
    int experience = 0; // all that is needed to be there, not only since the last level
    int crystals = 0;   // for reaching it
    std::vector<int> unlockFields;

    void fromJSON(const JSONObject& json) override;
};

enum class BarnProductType {
    Unknown = -1,
    Crop = 1,
    BuildingTool = 2,
    FactoryProduct = 3,
    AnimalHouseProduct = 4
};

// The products that the code knows.
struct BarnProductId {
    static constexpr int Unknown = -1;
    static constexpr int None = 0;
    static constexpr int Wheat = 1;
    // What makes the barn larger.
    static constexpr int Brick = 4;
    static constexpr int Can = 5;
    static constexpr int Saw = 6;
};

struct BarnProduct final : IJsonSupportRead {
    int id = 0;
    std::string idName; // in English, and so also the key of its translations
    BarnProductType type = BarnProductType::Unknown;
    int minLevel = 0; // the farm's, from which on it can be made
    int sellPrice = 0;
    int buyPrice = 0;        // of one that is missing
    int productionPrice = 0; // to begin
    std::int64_t productionTime = 0;
    int producedQuantity = 0; // at once, in a factory
    int experience = 0;       // for each time that it was made
    std::vector<ProductQuantity> ingredients;

    std::string title() const;
    // Nothing for a product that isn't in the rules.
    static std::shared_ptr<const Sprite> getIcon(int productId);
    void fromJSON(const JSONObject& json) override;
};

// A row of places of which some are free from the start. The others are sold, one after the other.
struct PlacesForSale {
    int free = 0;
    std::vector<int> prices;

    int total() const { return free + static_cast<int>(prices.size()); }
    int available(int bought) const { return free + bought; }
    // What the place costs; nothing unless it is the next one for sale.
    std::optional<int> price(int place, int bought) const;
};

struct FactoryInfo final : IJsonSupportRead {
    int id = 0; // its position in the player's record
    std::string idName;
    std::vector<int> productsIds; // as they are shown
    PlacesForSale boxes;          // for what waits to be made
    PlacesForSale shelves;        // for what is done

    std::string title() const;
    void fromJSON(const JSONObject& json) override;
};

struct AnimalHouseInfo final : IJsonSupportRead {
    int id = 0; // its position in the player's record
    std::string idName;
    int productId = 0;
    int ingredientId = 0; // what its animals eat
    std::int64_t productionTime = 0;
    PlacesForSale animals;

    std::string title() const;
    void fromJSON(const JSONObject& json) override;
};

struct BarnCapacityInfo final : IJsonSupportRead {
    int level = 0;
    int storage = 0;
    std::vector<ProductQuantity> tools; // that enlarge the barn to this level

    void fromJSON(const JSONObject& json) override;
};

// Up to which remaining time a speed-up costs how much.
struct CrystalsPriceTime final : IJsonSupportRead {
    int price = 0;
    std::int64_t time = 0;

    void fromJSON(const JSONObject& json) override;
};

struct CrystalsPricelist final : IJsonSupportRead {
    std::vector<CrystalsPriceTime> prices; // rising by time
    int additionalHour = 0;                // for each whole hour beyond the last price

    void fromJSON(const JSONObject& json) override;
};

// What customers order, from a level of the farm on.
struct OrdersLevelRule final : IJsonSupportRead {
    struct IntPair {
        int min = 0;
        int max = 0;

        int getRandomInRange() const; // never the upper end, unless both are the same
    };

    int minLevel = 0;
    int maxOrders = 0;
    int maxItems = 0; // different products in one order
    IntPair crystalsPerOrder;
    IntPair normalProfit; // percent above what the barn would pay
    float materialsProbability = 0;
    // Some orders ask for more than the barn can hold, so that it gets enlarged.
    float extendBarnProbability = 0;
    int maxExtendBarnCount = 0;
    IntPair extendBarnProfit;

    void fromJSON(const JSONObject& json) override;
};

struct Rules final : IJsonSupportRead {
    RulesConfig config;
    std::vector<BarnProduct> barnProducts;
    std::vector<FactoryInfo> factories;
    std::vector<AnimalHouseInfo> animalHouses;
    CrystalsPricelist crystalsPrices;
    std::vector<FarmLevelBenefit> farmLevels;
    std::vector<BarnCapacityInfo> barnCapacityLevels;
    std::vector<OrdersLevelRule> ordersLevelRules; // for each level of the farm, from 0 on
    std::vector<int> ordersProducts;               // what orders may ask for
    std::vector<int> ordersRewards;                // what a delivery may bring back

    // Without rules, or with damaged ones, the farm stays closed.
    bool isUsable() const {
        return config.totalFields > 0 && !farmLevels.empty() && !crystalsPrices.prices.empty();
    }

    // Null for what isn't there. Levels count from 1.
    const FarmLevelBenefit* getFarmLevelInfo(int level) const;
    const BarnCapacityInfo* getBarnCapacityInfo(int level) const;
    const OrdersLevelRule* getOrderLevelRule(int farmLevel) const;
    const BarnProduct* getProductInfo(int id) const;
    const FactoryInfo* getFactoryInfo(int id) const;
    const AnimalHouseInfo* getAnimalHouseInfo(int id) const;

    void fromJSON(const JSONObject& json) override;
};

} // namespace game
