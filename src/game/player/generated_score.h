#pragma once

#include "match3/board/level/collection.h"

#include <array>
#include <vector>

namespace game {

// Which levels there are, and where. Made together with the level files.
struct GeneratedScore {
    static constexpr int LastLevel = 1000;

    // The text resource of collection n is "collections/json/col" and n.
    static const std::vector<match3::CollectionShort> Collections;
    static const std::array<int, 100> HardLevels; // ascending

    // The collection that holds the level, or null.
    static const match3::CollectionShort* collectionOf(int levelId);
};

} // namespace game
