/*
 * Lets a cake of 2 x 2 cells burst. The layers base class does the counting and reports each
 * removal; this code acts when none are left, and sends the burst through the same detonation and
 * at the same delay as the hit that took the last layer.
 */
#include "match3/features/multi_cake.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/features/base/layers_algorithm_extension.h"

#include <algorithm>

namespace match3 {

namespace {

// Around the cells (0, 0), (1, 0), (0, -1) and (1, -1).
constexpr Point CakeDetonate[] = {{-1, 1},  {0, 1},  {1, 1},   {2, 1},  {-1, 0}, {2, 0},
                                  {-1, -1}, {2, -1}, {-1, -2}, {0, -2}, {1, -2}, {2, -2}};

class MultiCake_AlgorithmExtension : public Layers_AlgorithmExtension {
public:
    using Layers_AlgorithmExtension::Layers_AlgorithmExtension;

private:
    void onMultiLayerRemoved(const Hit& hit, MultiLayer& cake) override {
        if (cake.layers > 0) {
            return;
        }
        // The offsets count from the upper left cell, whatever order the points are in. Since y
        // grows upwards that is the least x and the greatest y: a cake with corners (3, 4) and (4,
        // 5) gives (3, 5), and its burst runs from (2, 6) to (5, 3).
        Point upperLeft = cake.points.front();
        for (Point p : cake.points) {
            upperLeft = {std::min(upperLeft.x, p.x), std::max(upperLeft.y, p.y)};
        }
        for (Point offset : CakeDetonate) {
            core->calculateDetonation.processFigurePoint(hit.info, upperLeft + offset, hit.delay);
        }
    }
};

} // namespace

StandartLayers MultiCakeFeature{{
    .featureName = "MultiCake",
    .levelInfoField = "multiCake",
    .layerInfo = {.blockMovement = true,
                  .blockDetonation = true,
                  .allowFruitBelow = false,
                  .allowNeigboorDetonation = true,
                  .isTopLayer = true,
                  .solverScoreCreate = -0.05F,
                  .solverScoreRemove = 0.4F,
                  .isMultiLayer = true},
    .algorithmCreator = creates<MultiCake_AlgorithmExtension>,
    .drawOrder = 400,
    .layerScale = 2,
}};

} // namespace match3
