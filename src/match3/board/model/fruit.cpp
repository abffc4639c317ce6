/*
 * Builds and copies board pieces and translates their colour, type and line direction between ids
 * and names. The name tables belong to FeatureManager, while two static type sets are filled by
 * the register functions. A piece looks up its conditional flag when it is constructed, so its
 * type has to be registered first.
 */
#include "match3/board/model/fruit.h"

#include "engine/values/log.h"
#include "framework/json/json_object.h"
#include "match3/board/host/feature_manager.h"

#include <fmt/format.h>

#include <stdexcept>

namespace match3 {

namespace {

constexpr std::string_view nameWithoutColor = "Special";

// An empty name counts as "not given" and yields the fallback silently; an unknown one yields it
// with a warning, so loading goes on.
int idOf(std::string_view kind, const StringToInt& names, std::string_view name, int otherwise) {
    if (names.hasValue(name)) {
        return names.getValue(name);
    }
    if (!name.empty()) {
        logWarning(fmt::format("No {} is called {}", kind, name));
    }
    return otherwise;
}

} // namespace

Fruit::Fruit(int id, int color, int type, int lineDirection)
    : ID(id), color(color), type(type), lineDirection(lineDirection) {
    setConditionalType();
}

// Only ever raises the flag: changing `type` to an unconditional one and calling this again leaves
// it true.
void Fruit::setConditionalType() {
    if (isIn(typesOfConditionalFruits, type)) {
        isConditionalFruit = true;
    }
}

// The copy constructor carries the conditional flag over without a new lookup.
Shared<Fruit> Fruit::clone() const {
    auto copy = make<Fruit>(*this);
    copy->delayedDetonation = 0;
    return copy;
}

bool Fruit::equals(const Fruit* a, const Fruit* b) {
    return a && b && a->color == b->color && a->type == b->type &&
           a->lineDirection == b->lineDirection;
}

// at() throws for an id outside 0 to 255; a negative one becomes huge in the cast and is refused
// as well.
void Fruit::registerConditionalType(int fruit_type) {
    typesOfConditionalFruits.at(static_cast<std::size_t>(fruit_type)) = true;
}

void Fruit::registerColorFruitType(int fruit_type) {
    colorFruitTypes.at(static_cast<std::size_t>(fruit_type)) = true;
}

// "Special" is tested before the lookup, so it needs no entry in the colour table and logs no
// warning.
int Fruit::colorFromString(std::string_view value) {
    return value == nameWithoutColor ? FruitColor::Special
                                     : idOf("colour", FeatureManager::Instance().colorMapping,
                                            value, FruitColor::Special);
}

int Fruit::typeFromString(std::string_view value) {
    return idOf("piece", FeatureManager::Instance().fruitTypeMapping, value, FruitType::Normal);
}

int Fruit::lineDirectionFromString(std::string_view value) {
    return idOf("line direction", FeatureManager::Instance().fruitLineDirectionMapping, value,
                FruitLineDirection::None);
}

// Colour always comes first. Normal and None are left out, so the second entry is a line direction
// when the type is Normal.
JSONArray Fruit::serializeText(const Fruit* f) {
    const FeatureManager& names = FeatureManager::Instance();
    JSONArray text;
    text.Add(f->color == FruitColor::Special ? OptionalText(nameWithoutColor)
                                             : names.colorMapping.invertValue(f->color));
    if (f->type != FruitType::Normal) {
        text.Add(names.fruitTypeMapping.invertValue(f->type));
    }
    if (f->lineDirection != FruitLineDirection::None) {
        text.Add(names.fruitLineDirectionMapping.invertValue(f->lineDirection));
    }
    return text;
}

} // namespace match3
