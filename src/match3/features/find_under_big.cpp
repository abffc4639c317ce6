/*
 * Holds back the collection of a big item while a cover is left on any of its cells. The two
 * layers are tied together only by this lookup of the cover's layer.
 */
#include "match3/features/find_under_big.h"

#include "match3/board/host/algorithm.h"
#include "match3/features/base/layers_algorithm_extension.h"

#include <algorithm>

namespace match3 {

namespace {

class FindUnderBig_AlgorithmExtension : public Layers_AlgorithmExtension {
public:
    using Layers_AlgorithmExtension::Layers_AlgorithmExtension;

private:
    // One covered cell is enough to refuse: an item on four cells with three uncovered stays.
    // Points without a cell count as uncovered. The cover's id is read at each call, not kept.
    bool canRemoveMultiLayer(const Hit&, const MultiLayer& item) override {
        int cover = FindUnderBigCoverLayerFeature.config.layerInfo.layerId;
        return std::none_of(item.points.begin(), item.points.end(), [&](Point p) {
            const Cell* cell = algorithm->table->getCell(p);
            return cell && cell->getLayer(cover) > 0;
        });
    }
};

} // namespace

StandartLayers FindUnderBigFeature{{
    .featureName = "FindUnderBig",
    .levelInfoField = "findUnderBig",
    .layerInfo = {.isBottomLayer = true,
                  .solverScoreRemove = 5,
                  .isMultiLayer = true,
                  .isMultiLayerTreatedAsSingle = true},
    .aim = "FindUnderBig",
    .algorithmCreator = creates<FindUnderBig_AlgorithmExtension>,
    .detonationAdditionalDelay = 500,
    .drawOrder = 200,
    .rotateWithTable = true,
    .layerScale = 2,
    .layerScaleByLayer = {0, 2, 2, 3, 3},
}};

} // namespace match3
