#pragma once

#include "match3/features/base/standart_layers.h"

namespace match3 {

// Pieces enter the board above a tap, too, and every fifth of them is of the tap's own kind: a
// special piece of its colour, or a feature's piece. In level files the number of layers says which
// (see FruitSpawnType).
class TapLayers : public StandartLayers {
public:
    TapLayers();
    std::vector<LevelReader> getLevelReaders() override;

private:
    void readTap(LevelInfo& level, const JSONObject& level_info);
};

inline TapLayers TapFeature;

} // namespace match3
