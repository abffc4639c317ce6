/*
 * Adds a piece colour and type of its own and makes its pieces lay honey when they are detonated.
 * init takes the ids and builds the piece template from them; in a game, the extension's hook then
 * works through the extension of the honey kind.
 */
#include "match3/features/bee_honey.h"

#include "match3/board/host/algorithm.h"
#include "match3/features/base/layers_algorithm_extension.h"
#include "match3/features/honey.h"

namespace match3 {

namespace {

class BeeHoney_AlgorithmExtension : public CustomFruit_AlgorithmExtension {
public:
    using CustomFruit_AlgorithmExtension::CustomFruit_AlgorithmExtension;

private:
    bool onFruitDetonated(const Hit& hit) override {
        const StandartLayers::Config& honey = HoneyFeature.config;
        // Honey that is already there doesn't get thicker. The extension is used without a null
        // check, which relies on HoneyFeature standing in `needs` below.
        if (hit.cell->getLayer(honey.layerInfo.layerId) == 0) {
            algorithm->getExtension<Layers_AlgorithmExtension>(honey.extensionId)
                ->addLayerSinglePoint(hit, {.notify_statistics = true});
        }
        // Leaves the removal of the bee to the base class, which is why removeFruit isn't set
        // above.
        return true;
    }
};

} // namespace

BeeHoneyFruits::BeeHoneyFruits()
    : AutoCreateFruitsFeature({
          .featureName = "BeeHoney",
          .levelInfoField = "beeHoney",
          .fruitTypeName = "Bee",
          .fruit = {.removeBottomLayers = false},
          .needs = {&HoneyFeature},
          .algorithmCreator = creates<BeeHoney_AlgorithmExtension>,
      }) {}

void BeeHoneyFruits::init() {
    fruitColor = FruitColor::getId();
    int type = FruitType::getId();
    Fruit::registerColorFruitType(type);
    config.fruit.fruitType = type;
    config.fruitTemplates.emplace_back(0, fruitColor, type, FruitLineDirection::None);
    AutoCreateFruitsFeature::init();
}

} // namespace match3
