#pragma once

#include "match3/features/base/collected_fruits.h"
#include "match3/features/base/standart_layers.h"

#include <string_view>

namespace match3 {

// Marks the cells where animals are collected. Nothing removes it.
inline StandartLayers MoveDownLayerFeature{{
    .featureName = "MoveDownLayer",
    .levelInfoField = "moveDownLayer",
    .layerInfo = {.isBottomLayer = true},
    .noDetonation = true,
    .drawOrder = 200,
    .drawZone = DrawZone::ScoreZone,
    .rotateWithTable = true,
    .moveLayerRelative = {0, -0.65F},
}};

struct MoveDownInfo {
    std::string_view featureName; // in levels, and of the aim
    std::string_view levelInfoField;
    float newProbability = 0.4F; // of a new one, for a column in a move

    // What the solver makes of their average place.
    float BLOCKED_PENALTY = -10;
    float NOT_MOVED_PENALTY = -1;
    float HEIGHT_PENALTY = -0.02F;
};

// Animals, which the player has to bring down to the marked cells. New ones enter from the top, as
// far as the level allows.
class MoveDownFeature : public CollectedFruitsFeature {
public:
    explicit MoveDownFeature(const MoveDownInfo& info);

    const MoveDownInfo info;
};

inline MoveDownFeature MoveDown1Feature{{
    .featureName = "MoveDown1",
    .levelInfoField = "moveDown1",
}};
inline MoveDownFeature MoveDown2Feature{{
    .featureName = "MoveDown2",
    .levelInfoField = "moveDown2",
}};

} // namespace match3
