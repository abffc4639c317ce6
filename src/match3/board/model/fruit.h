#pragma once

#include "match3/board/memory/shared.h"
#include "match3/board/model/ids.h"
#include "match3/fwd.h"

#include <array>
#include <string_view>

namespace match3 {

// One piece on the board. It has an identity: the view finds its sprite by `ID`, and timeline
// records hold it after it has left the board.
class Fruit : public Counted {
public:
    Fruit() = default;
    Fruit(int id, int color, int type, int lineDirection);

    int ID = 0;
    int delayedDetonation = 0; // not 0: it goes off in a later cycle of the action
    int color = FruitColor::Special;
    int type = FruitType::None;
    int lineDirection = FruitLineDirection::None;
    bool isConditionalFruit = false; // its feature's conditional calculators detonate it

    void setConditionalType();
    Shared<Fruit> clone() const; // with the same ID, without a delayed detonation

    // Two pieces are alike when colour, type and line direction are; a piece alike nothing.
    static bool equals(const Fruit* a, const Fruit* b);

    static void registerConditionalType(int fruit_type);
    // Only pieces of these types are matched by their colour.
    static void registerColorFruitType(int fruit_type);
    static bool hasColor(const Fruit* fruit) {
        return fruit->color != FruitColor::Special && isIn(colorFruitTypes, fruit->type);
    }
    // The colour that the piece is matched by, or -1.
    static int getColor(const Fruit* fruit) { return fruit && hasColor(fruit) ? fruit->color : -1; }

    // A name that no feature registered gives Special, Normal and None.
    static int colorFromString(std::string_view value);
    static int typeFromString(std::string_view value);
    static int lineDirectionFromString(std::string_view value);
    static JSONArray serializeText(const Fruit* f);

private:
    static constexpr int maxTypes = 256;
    using TypeSet = std::array<bool, maxTypes>;
    static bool isIn(const TypeSet& types, int type) {
        return static_cast<unsigned>(type) < maxTypes && types[static_cast<unsigned>(type)];
    }

    static inline TypeSet colorFruitTypes{};
    static inline TypeSet typesOfConditionalFruits{};
};

} // namespace match3
