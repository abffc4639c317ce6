/*
 * Turns the farm part of a player's record into JSON and back, and gives access to its places by
 * id. Reading is lenient: a damaged entry becomes a default one, so the entries after it keep
 * their ids. The id-based accessors share placeAt, whose changeable form lengthens a list on
 * demand while the const form leaves it alone. The same upper limit holds for reading and for
 * lengthening, which bounds the lists whatever the data says. Each reader and its writer must
 * agree on positions, as the stored arrays carry no names.
 */
#include "game/farm/player_builder.h"

#include "game/player/player.h"

#include <algorithm>

namespace game {

namespace {

// Everything but the barn is written as nested arrays, addressed by position:
//   a field           [product, time]
//   a factory         [[boxes], [shelves], [active product, its time], [bought boxes, shelves]]
//   an animal house   [[times], [bought animals]]
//   an order          [[products], [quantities], [cancelled, hero, crystals, experience]], or []
//   the car's reward  [crystals, experience, product], or []
// What is cut short reads as empty, and keeps its place.

using Array = std::optional<JSONArray>;

// False for a missing array as well as for a short one, so a reader that asks this first may use
// the positions below that count.
bool holds(const Array& array, int elements) { return array && array->Count() >= elements; }

JSONArray asArray(const std::vector<std::int64_t>& numbers) { return JSONArray::toArray(numbers); }

// An element that isn't an array still reaches the reader, as a missing one, and yields an empty
// place. Skipping it would shift the ids of all that follow. Elements beyond MaxPlaces are
// dropped.
template <class Place, class Read> std::vector<Place> readPlaces(const Array& array, Read read) {
    std::vector<Place> places;
    for (int index = 0; array && index < std::min(array->Count(), PlayerBuilder::MaxPlaces);
         ++index) {
        places.push_back(read(array->getArray(index)));
    }
    return places;
}

template <class Place, class Write>
JSONArray writePlaces(const std::vector<Place>& places, Write write) {
    JSONArray array;
    for (const Place& place : places) {
        array.Add(write(place));
    }
    return array;
}

PlayerField readField(const Array& array) {
    return holds(array, 2) ? PlayerField{array->getInt(0), array->getLong(1)} : PlayerField();
}
JSONArray writeField(const PlayerField& field) { return asArray({field.product, field.time}); }

int readUpgrades(const Array& array, int index) {
    // Stored numbers are forced into range: -3 becomes 0 and 5000 becomes 1000.
    return array ? std::clamp(array->getInt(index), 0, PlayerBuilder::MaxPlaces) : 0;
}

// Fewer than four parts give an entirely empty factory. If only an inner pair is too short, just
// that pair keeps its defaults and the rest is read.
PlayerFactory readFactory(const Array& array) {
    PlayerFactory factory;
    if (!holds(array, 4)) {
        return factory;
    }
    factory.boxContent = JSONArray::readInt(array->getArray(0));
    factory.shelfContent = JSONArray::readInt(array->getArray(1));
    if (Array active = array->getArray(2); holds(active, 2)) {
        factory.activeProductId = active->getInt(0);
        factory.activeProductTime = active->getLong(1);
    }
    if (Array upgrades = array->getArray(3); holds(upgrades, 2)) {
        factory.boxUpgrades = readUpgrades(upgrades, 0);
        factory.shelfUpgrades = readUpgrades(upgrades, 1);
    }
    return factory;
}
JSONArray writeFactory(const PlayerFactory& factory) {
    return JSONArray::toArray(std::vector{
        JSONArray::toArray(factory.boxContent), JSONArray::toArray(factory.shelfContent),
        asArray({factory.activeProductId, factory.activeProductTime}),
        asArray({factory.boxUpgrades, factory.shelfUpgrades})});
}

PlayerAnimalHouse readAnimalHouse(const Array& array) {
    PlayerAnimalHouse house;
    if (holds(array, 2)) {
        house.times = JSONArray::readLong(array->getArray(0));
        house.animalUpgrades = readUpgrades(array->getArray(1), 0);
    }
    return house;
}
JSONArray writeAnimalHouse(const PlayerAnimalHouse& house) {
    return JSONArray::toArray(
        std::vector{JSONArray::toArray(house.times), asArray({house.animalUpgrades})});
}

// An empty or missing array is an empty slot, while one or two elements still make an order, with
// default contents. The slot then counts as occupied.
std::optional<PlayerOrder> readOrder(const Array& array) {
    if (!holds(array, 1)) {
        return std::nullopt;
    }
    PlayerOrder order;
    if (!holds(array, 3)) {
        return order;
    }
    std::vector<int> products = JSONArray::readInt(array->getArray(0));
    std::vector<int> quantities = JSONArray::readInt(array->getArray(1));
    // Products and quantities are paired by position up to the shorter list: products [5, 7] with
    // quantities [2] give only 2 of product 5.
    for (std::size_t i = 0; i < std::min(products.size(), quantities.size()); ++i) {
        order.products.emplace_back(products[i], quantities[i]);
    }
    // This order, which writeOrder repeats, differs from the order of the members in PlayerOrder.
    if (Array values = array->getArray(2); holds(values, 4)) {
        order.canceledTime = values->getLong(0);
        order.heroId = values->getInt(1);
        order.crystals = values->getInt(2);
        order.experience = values->getInt(3);
    }
    return order;
}
JSONArray writeOrder(const std::optional<PlayerOrder>& order) {
    if (!order) {
        // An empty slot is written as [] and not left out, so the slots after it keep their
        // numbers.
        return JSONArray();
    }
    JSONArray products;
    JSONArray quantities;
    for (const ProductQuantity& part : order->products) {
        products.Add(part.productId);
        quantities.Add(part.quantity);
    }
    return JSONArray::toArray(std::vector{
        products, quantities,
        asArray({order->canceledTime, order->heroId, order->crystals, order->experience})});
}

std::optional<PlayerOrderReward> readReward(const Array& array) {
    return holds(array, 3) ? std::optional(PlayerOrderReward{array->getInt(0), array->getInt(1),
                                                             array->getInt(2)})
                           : std::nullopt;
}
JSONArray writeReward(const std::optional<PlayerOrderReward>& reward) {
    return reward ? asArray({reward->crystals, reward->experience, reward->productId})
                  : JSONArray();
}

// Null for an id that can't be a place; all others are made.
template <class Place> Place* placeAt(std::vector<Place>& places, int id) {
    if (id < 0 || id >= PlayerBuilder::MaxPlaces) {
        return nullptr;
    }
    auto index = static_cast<std::size_t>(id);
    if (index >= places.size()) {
        // Fills the gap with default places: in a list of 2, asking for id 5 makes 6 entries, of
        // which 2 to 5 are new.
        places.resize(index + 1);
    }
    return &places[index];
}

template <class Place> const Place* placeAt(const std::vector<Place>& places, int id) {
    // One empty place for each type, shared by all who ask for an id beyond the end. It is const,
    // so nobody can write into it.
    static const Place empty;
    auto index = static_cast<std::size_t>(id);
    if (id < 0 || id >= PlayerBuilder::MaxPlaces) {
        return nullptr;
    }
    return index < places.size() ? &places[index] : &empty;
}

} // namespace

// An animal without an entry answers 0, the same as one whose time isn't set, and the list doesn't
// grow.
std::int64_t PlayerAnimalHouse::getAnimalTime(int animalId) const {
    auto index = static_cast<std::size_t>(animalId);
    return animalId >= 0 && index < times.size() ? times[index] : 0;
}

// Lengthens the list if needed, with 0 for the animals in between. An id out of range is ignored.
void PlayerAnimalHouse::setAnimalTime(int animalId, std::int64_t time) {
    if (std::int64_t* stored = placeAt(times, animalId)) {
        *stored = time;
    }
}

PlayerField* PlayerBuilder::getField(int id) { return placeAt(fields, id); }
PlayerFactory* PlayerBuilder::getFactory(int id) { return placeAt(factories, id); }
PlayerAnimalHouse* PlayerBuilder::getAnimalHouse(int id) { return placeAt(animalHouses, id); }
const PlayerField* PlayerBuilder::getField(int id) const { return placeAt(fields, id); }
const PlayerFactory* PlayerBuilder::getFactory(int id) const { return placeAt(factories, id); }
const PlayerAnimalHouse* PlayerBuilder::getAnimalHouse(int id) const {
    return placeAt(animalHouses, id);
}

// Doesn't lengthen the list, unlike the other changeable getters. New slots come only from
// setOrder and from reading.
PlayerOrder* PlayerBuilder::getOrder(int id) {
    auto index = static_cast<std::size_t>(id);
    return id >= 0 && index < orders.size() && orders[index] ? &*orders[index] : nullptr;
}

const PlayerOrder* PlayerBuilder::getOrder(int id) const {
    // Casting const away is allowed only because the other getOrder changes nothing. It must stay
    // that way.
    return const_cast<PlayerBuilder*>(this)->getOrder(id);
}

// Passing no order empties the slot but leaves it in the list, so the other orders keep their ids.
void PlayerBuilder::setOrder(int id, std::optional<PlayerOrder> order) {
    if (std::optional<PlayerOrder>* slot = placeAt(orders, id)) {
        *slot = std::move(order);
    }
}

// The pointers lead into the lists themselves, so they hold only until a list grows or is
// replaced. Times of 0 are included; empty order slots have none to give.
std::vector<std::int64_t*> PlayerBuilder::startTimes() {
    std::vector<std::int64_t*> times;
    for (PlayerField& field : fields) {
        times.push_back(&field.time);
    }
    for (PlayerFactory& factory : factories) {
        times.push_back(&factory.activeProductTime);
    }
    for (PlayerAnimalHouse& house : animalHouses) {
        for (std::int64_t& fed : house.times) {
            times.push_back(&fed);
        }
    }
    for (std::optional<PlayerOrder>& order : orders) {
        if (order) {
            times.push_back(&order->canceledTime);
        }
    }
    return times;
}

// Rewrites the stored times in place. A new kind of start time has to be added to startTimes(), or
// it would stay in server time.
void PlayerBuilder::convertToLocalTime(std::int64_t serverTime, std::int64_t localTime) {
    for (std::int64_t* time : startTimes()) {
        *time = Player::convertTime(*time, serverTime, localTime);
    }
}

// Replaces the whole farm, so nothing of the earlier state remains, and pointers from the getters
// are void afterwards.
void PlayerBuilder::fromJSON(const JSONObject& json) {
    fields = readPlaces<PlayerField>(json.getArray("fields"), readField);
    factories = readPlaces<PlayerFactory>(json.getArray("factories"), readFactory);
    animalHouses = readPlaces<PlayerAnimalHouse>(json.getArray("animalHouses"), readAnimalHouse);
    orders = readPlaces<std::optional<PlayerOrder>>(json.getArray("orders"), readOrder);
    orderReward = readReward(json.getArray("orderReward"));
    // The farm level starts at 1, so 0 or less becomes 1, whereas the barn may stay at level 0.
    farmLevel = std::clamp(json.getInt("farmLevel"), 1, MaxPlaces);
    barn = JSONObject::read<PlayerBarn>(json.getObject("barn"));
    // Has to follow the reading of the barn, which overwrites the level with whatever was stored.
    barn.level = std::clamp(barn.level, 0, MaxPlaces);
}

// Writes the lists in full, default places included, since the position in the array is the only
// record of an id.
JSONObject PlayerBuilder::toJSON() const {
    JSONObject json;
    json.set("fields", writePlaces(fields, writeField));
    json.set("factories", writePlaces(factories, writeFactory));
    json.set("animalHouses", writePlaces(animalHouses, writeAnimalHouse));
    json.set("orders", writePlaces(orders, writeOrder));
    json.set("orderReward", writeReward(orderReward));
    json.set("farmLevel", farmLevel);
    json.set("barn", barn);
    return json;
}

} // namespace game
