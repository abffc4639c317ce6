#pragma once

#include "match3/board/host/effect.h"
#include "match3/board/host/hooks.h"
#include "match3/board/host/in_play.h"
#include "match3/fwd.h"

#include <vector>

namespace match3 {

// The part of a feature that lives for one game. The game asks it once, when it is built, which
// hooks it has; see hooks.h for what they do and in_play.h for what changes in play.
class AlgorithmExtension : public PlayRecords {
public:
    virtual ~AlgorithmExtension() = default;

    // For a class that others look up: kept as its static ID and answered by getId.
    static int assignExtensionID() { return NextExtensionId++; }

    Algorithm* algorithm = nullptr; // set before init
    void setAlgorithm(Algorithm* newAlgorithm) { algorithm = newAlgorithm; }

    virtual int getId() const { return 0; }
    virtual void onAnimationCalculationEnded() {} // an action was handed to the view
    virtual void init() {} // extensions of features registered before are there

    virtual std::vector<SwipeComboProcessor> getSwipeCombos();
    virtual std::vector<PlaceSpecialFruitsInFigure> getSpecialFruitsPlacer();
    virtual std::vector<DetonationStartCallback> getDetonationStartCallbacks();
    virtual std::vector<DetonationFinishedCallback> getDetonationFinishedCallbacks();
    virtual std::vector<DetonationStepCallback> getDetonationStepCallbacks();
    virtual std::vector<FruitDetonationCalculator> getCalculatorFruit();
    virtual std::vector<FruitDetonationCalculator> getCalculatorConditionFruits();
    virtual std::vector<LayerDetonationCalculator> getBottomLayersCalculator();
    virtual std::vector<LayerDetonationCalculator> getTopLayersCalculator();
    virtual void destroy() {} // the level goes: what is held outside of the game is let go
    virtual Effects getAnimationExtensions(); // what shows its records
    virtual std::vector<TimedCallback> hooksBeforeAnimationStart();
    virtual std::vector<PredefinedFruitsHook> hooksPredefinedFruitsAdded();
    virtual void setUserInput(UserInput*) {}
    virtual std::vector<BoosterCallback> getApplyBooster();
    virtual bool detonateConditionalFruit(int /*delay*/, Point, Cell*) { return false; }

private:
    static inline int NextExtensionId = 1;
};

} // namespace match3
