#pragma once

#include "match3/features/base/standart_layers.h"
#include "match3/fwd.h"

#include <memory>
#include <string_view>
#include <vector>

namespace match3 {

// A creature that sits on a piece, and once in each of the player's moves flies to another cell.
// Nothing removes it.
class FlyingLayerFeature : public StandartLayers {
public:
    struct Kind {
        std::string_view featureName;
        std::string_view levelInfoField;
        std::vector<Feature*> needs;
        std::unique_ptr<AlgorithmExtension> (*algorithmCreator)(const FlyingLayerFeature& kind);
    };
    explicit FlyingLayerFeature(const Kind& kind);
    void init() override;

    int StateFlyPerformFly = 0; // with a MovingLayer_Task
};

// The creature and its flights, which need the creature's sprite.
inline const Effect<FlyingLayerFeature> FlyingLayerEffect{"FlyingLayer"};

// A ladybird helps: as it takes off, it hits the cell that it has sat on.
extern FlyingLayerFeature PositiveFlyingFeature;

// A bee leaves an obstacle in its cell, unless a detonation has reached it in this move.
extern FlyingLayerFeature NegativeFlyingFeature;

} // namespace match3
