/*
 * Answers every hook question with an empty list, so that a feature overrides only those it has
 * hooks for. Algorithm asks each question once, right after init, and appends the answer to its
 * own list, where an empty one adds nothing.
 */
#include "match3/board/host/algorithm_extension.h"

namespace match3 {

// Not in the header: each of the features would compile all these empty lists again.
std::vector<SwipeComboProcessor> AlgorithmExtension::getSwipeCombos() { return {}; }
std::vector<PlaceSpecialFruitsInFigure> AlgorithmExtension::getSpecialFruitsPlacer() { return {}; }
std::vector<DetonationStartCallback> AlgorithmExtension::getDetonationStartCallbacks() {
    return {};
}
std::vector<DetonationFinishedCallback> AlgorithmExtension::getDetonationFinishedCallbacks() {
    return {};
}
std::vector<DetonationStepCallback> AlgorithmExtension::getDetonationStepCallbacks() { return {}; }
std::vector<FruitDetonationCalculator> AlgorithmExtension::getCalculatorFruit() { return {}; }
// Kept apart from getCalculatorFruit: these go to the game's calculatorConditionalFruit list.
std::vector<FruitDetonationCalculator> AlgorithmExtension::getCalculatorConditionFruits() {
    return {};
}
std::vector<LayerDetonationCalculator> AlgorithmExtension::getBottomLayersCalculator() {
    return {};
}
std::vector<LayerDetonationCalculator> AlgorithmExtension::getTopLayersCalculator() { return {}; }
// Not hooks: the game passes these on to the view in setAnimation.
Effects AlgorithmExtension::getAnimationExtensions() { return {}; }
// Called in Algorithm::startAnimation, before the task planner starts.
std::vector<TimedCallback> AlgorithmExtension::hooksBeforeAnimationStart() { return {}; }
std::vector<PredefinedFruitsHook> AlgorithmExtension::hooksPredefinedFruitsAdded() { return {}; }
std::vector<BoosterCallback> AlgorithmExtension::getApplyBooster() { return {}; }

} // namespace match3
