/*
 * Decides which cells may hide an item at the start and gives the shared collecting code its
 * delay; the rest is done by the base class.
 */
#include "match3/features/find_under.h"

#include "match3/board/model/cell.h"

namespace match3 {

namespace {

constexpr int DelayBeforeCollect = 300;

class FindUnder_AlgorithmExtension : public CollectedFruits_AlgorithmExtension {
public:
    explicit FindUnder_AlgorithmExtension(const CollectedFruitsFeature::Config& config)
        : CollectedFruits_AlgorithmExtension(config, DelayBeforeCollect) {}

private:
    // The cell must be shown and covered, and either empty or holding a plain piece. A covered
    // cell with a special piece is refused.
    bool canStartIn(const Cell& cell, Point) const override {
        return cell.showable && cell.getLayer(FindUnderLayerFeature.config.layerInfo.layerId) > 0 &&
               (!cell.fruit || cell.fruit->type == FruitType::Normal);
    }
};

} // namespace

CollectedFruitsFeature FindUnderFeature{{
    .levelInfoField = "findUnder",
    .fruit = {.featureName = "FindUnder", .aim = "FindUnder"},
    .algorithmCreator = creates<FindUnder_AlgorithmExtension>,
}};

} // namespace match3
