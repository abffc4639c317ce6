#pragma once

// Colours, piece types and line directions are small numbers, handed out while the features are
// registered. They depend on nothing but the order of registration and never change afterwards.

namespace match3 {

struct FruitColor {
    static constexpr int Special = 0; // no colour
    static inline int DefaultCount = 1;
    static inline int FreeId = 1;

    // For the colours of ordinary pieces, which all come before the others.
    static int getDefaultId();
    static int getId() { return FreeId++; }
};

struct FruitType {
    static constexpr int None = 0;
    static constexpr int Normal = 1;
    static inline int FreeId = 2;

    static int getId() { return FreeId++; }
};

struct FruitLineDirection {
    static constexpr int None = 0;
    static inline int FreeId = 1;

    static int getId() { return FreeId++; }
};

// What a tap cell spawns.
struct FruitSpawnType {
    static constexpr int SPAWN_BLUE = 1;
    static constexpr int SPAWN_RED = 2;
    static constexpr int SPAWN_GREEN = 3;
    static constexpr int SPAWN_ORANGE = 4;
    static constexpr int SPAWN_VIOLETT = 5;
    static constexpr int SPAWN_YELLOW = 6;
    static constexpr int SPAWN_SPIRALL = 7;
    static constexpr int SPAWN_MYSTERY = 8;
    static constexpr int SPAWN_COLLECT1 = 9;
    static constexpr int SPAWN_COLLECT2 = 10;
};

} // namespace match3
