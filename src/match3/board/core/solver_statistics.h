#pragma once

#include "engine/values/ordered_map.h"
#include "match3/board/level/aims.h"
#include "match3/fwd.h"

#include <string>
#include <vector>

namespace match3 {

struct MoveDownInfo;

struct AimStats {
    Shared<AimPart> aim;
    int collectedByMove = 0;
    int remaining = 0;
    int total = 0;
};

struct LayerStats {
    const LayerInfo* layerInfo = nullptr;
    int added = 0;
    int removed = 0;
};

struct MoveDownStats {
    const MoveDownInfo* info = nullptr;
    std::string featureName;
    float averageHeight = 0;
    float averageBlocked = 0;
    float averageNotMovable = 0;
};

// What one simulated move achieved.
struct SolverMoveStatistics {
    std::vector<AimStats> aimStats; // the aims that it changed
    std::vector<Shared<AimPart>> finishedOrders;
    Shared<AimList> tasks;                                // after the move
    OrderedMap<int, int> fruitCreated;                    // by piece type
    OrderedMap<int, LayerStats> layersStats;              // by layer id
    OrderedMap<std::string, MoveDownStats> moveDownStats; // by feature name
    std::vector<int> timersRemaining;
    bool forceLose = false;
};

} // namespace match3
