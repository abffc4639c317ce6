#pragma once

#include "framework/json/json_object.h"
#include "game/farm/barn/player_barn.h"
#include "game/farm/barn/product_quantity.h"
#include "game/farm/fwd.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace game {

// The farm in a player's record: for each field, factory, animal house and order slot the few
// numbers from which all that is shown follows. Ids are positions in these lists, so no entry ever
// leaves its place. A product of 0 is none, and a time of 0 isn't set.

struct PlayerField {
    int product = 0;
    std::int64_t time = 0; // when it was planted; stays after the harvest

    bool operator==(const PlayerField&) const = default;
};

struct PlayerFactory {
    std::vector<int> boxContent;   // products that wait to be made
    std::vector<int> shelfContent; // products that are done
    int activeProductId = 0;
    std::int64_t activeProductTime = 0; // when its production started
    int boxUpgrades = 0;
    int shelfUpgrades = 0;
};

struct PlayerAnimalHouse {
    std::vector<std::int64_t> times; // when each animal was fed
    int animalUpgrades = 0;

    std::int64_t getAnimalTime(int animalId) const;
    void setAnimalTime(int animalId, std::int64_t time);
};

struct PlayerOrder {
    std::vector<ProductQuantity> products;
    std::int64_t canceledTime = 0;
    int experience = 0;
    int crystals = 0;
    int heroId = 0;
};

// What the delivery car brings back.
struct PlayerOrderReward {
    int crystals = 0;
    int experience = 0;
    int productId = 0;
};

class PlayerBuilder : public JSONSupport {
public:
    // No farm has nearly as many places. Ids come from stored and received data.
    static constexpr int MaxPlaces = 1000;

    std::vector<PlayerField> fields;
    std::vector<PlayerFactory> factories;
    std::vector<PlayerAnimalHouse> animalHouses;
    std::vector<std::optional<PlayerOrder>> orders; // by slot
    int farmLevel = 1;
    PlayerBarn barn;
    std::optional<PlayerOrderReward> orderReward;

    // A place that the record doesn't have yet is made, which moves the others: don't keep what these
    // answer. Null only for an id that no farm has.
    PlayerField* getField(int id);
    PlayerFactory* getFactory(int id);
    PlayerAnimalHouse* getAnimalHouse(int id);
    // These make nothing, and answer an empty place instead.
    const PlayerField* getField(int id) const;
    const PlayerFactory* getFactory(int id) const;
    const PlayerAnimalHouse* getAnimalHouse(int id) const;

    PlayerOrder* getOrder(int id); // null for an empty slot
    const PlayerOrder* getOrder(int id) const;
    void setOrder(int id, std::optional<PlayerOrder> order);

    // When each thing began that grows, is made or is waited for.
    std::vector<std::int64_t*> startTimes();
    void convertToLocalTime(std::int64_t serverTime, std::int64_t localTime);

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
};

} // namespace game
