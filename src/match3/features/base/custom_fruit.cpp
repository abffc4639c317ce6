/*
 * Lets pieces of one configured type take part in detonations: for a piece of that type in the
 * cell hit, the calculator counts the aim, asks the onFruitDetonated hook and then leaves the
 * removal to standartCombinations. Other pieces get no result from it. Hits and addFruit both use
 * the extensions that init looks up, so init has to run before them.
 */
#include "match3/features/base/custom_fruit.h"

#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/pieces/default_swipe_combos.h"

namespace match3 {

void CustomFruit_AlgorithmExtension::init() {
    core = algorithm->getExtension<ShuffleMatch3Core>();
    standartCombinations = algorithm->getExtension<DefaultSwipeCombos>();
}

std::vector<FruitDetonationCalculator> CustomFruit_AlgorithmExtension::getCalculatorFruit() {
    return {member<&CustomFruit_AlgorithmExtension::detonateFruit>(this)};
}

Effects CustomFruit_AlgorithmExtension::getAnimationExtensions() {
    return {CustomFruitEffect(config)};
}

std::optional<FruitDetonationResult>
CustomFruit_AlgorithmExtension::detonateFruit(int delay, FigureDetonation* info, Point point,
                                              Cell* cell, bool is_neighboor) {
    // Holds a reference of its own, since the piece may leave the cell in the hook or the removal
    // below while the result is still made from it.
    Shared<Fruit> piece = cell->fruit;
    if (!piece || piece->type != config.fruitType || (is_neighboor && !config.detonateAsNeigboor)) {
        return std::nullopt;
    }
    if (config.aimInfo) {
        // Colour wins if both flags are set; with neither, the aim is counted under tag 0. It is
        // counted before the hook runs, so also for kinds whose hook returns false.
        int tag = config.taskTag_color           ? piece->color
                  : config.taskTag_lineDirection ? piece->lineDirection
                                                 : 0;
        core->aims.onAimIsCollected(delay, info, point, config.aimInfo->taskType, tag);
    }
    if (onFruitDetonated({delay, info, point, cell, is_neighboor})) {
        standartCombinations->removePointFruitExtended(delay, info, point,
                                                       config.allowAutoReplacement);
    }
    FruitDetonationResult result = standartCombinations->createFruitNormalResult(piece, delay);
    result.removeBottomLayer = config.removeBottomLayers;
    return result;
}

Shared<Fruit> CustomFruit_AlgorithmExtension::createFruit() {
    return make<Fruit>(algorithm->NextID(), FruitColor::Special, config.fruitType,
                       FruitLineDirection::None);
}

void CustomFruit_AlgorithmExtension::addFruit(const Hit& at) {
    standartCombinations->addCustomFruit(createFruit(), at.delay, at.info, at.point, at.cell);
}

} // namespace match3
