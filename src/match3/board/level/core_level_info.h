#pragma once

#include "engine/values/ordered_map.h"
#include "match3/board/level/level_info.h"

#include <algorithm>
#include <vector>

namespace match3 {

// What the core itself needs of a level besides its board.
class ShuffleMatch3Core_LevelInfo {
public:
    static inline const int ID = LevelInfo::getExtensionID();

    OrderedMap<Point, Shared<Fruit>> fruits; // the pieces that the level places
    std::vector<int> fruitColors;            // the colours of all others
    OrderedMap<Point, Point> portals;        // entrance to exit

    bool placesFruitOfType(int type) const {
        return std::any_of(fruits.begin(), fruits.end(),
                           [type](const auto& placed) { return placed.second->type == type; });
    }
};

} // namespace match3
