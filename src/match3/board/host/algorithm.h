#pragma once

#include "engine/values/ref.h"
#include "match3/board/host/algorithm_extension.h"
#include "match3/board/host/animation_interface.h"
#include "match3/board/host/feature.h"
#include "match3/board/host/hooks.h"
#include "match3/board/level/level_info.h"
#include "match3/board/timeline/task_planner.h"
#include "match3/fwd.h"

#include <memory>
#include <vector>

namespace match3 {

// One game of one level: the board, its timeline, and the extensions that the level's features have
// made for it. The pipeline's stages know no feature; they walk the hook lists, which keep the
// order of registration, the core first.
class Algorithm {
public:
    // With the extensions of all registered features, or with the given ones.
    Algorithm(Table* table_, ExtendedLevelInfo levelInfo);
    Algorithm(Table* table_, ExtendedLevelInfo levelInfo, AlgorithmExtensions own);
    ~Algorithm();

    Table* table; // a copy while a move is simulated
    const ExtendedLevelInfo fullLevelInfo;
    LevelInfo* const levelInfo;
    Ref<AnimationInterface> animation;
    TaskPlanner taskPlanner;

    std::vector<SwipeComboProcessor> swipeComboProcessors;
    std::vector<LayerDetonationCalculator> calculatorBottomLayers;
    std::vector<LayerDetonationCalculator> calculatorTopLayers;
    std::vector<FruitDetonationCalculator> calculatorFruit;
    std::vector<FruitDetonationCalculator> calculatorConditionalFruit;
    std::vector<DetonationStartCallback> callbacksDetonationStart;
    std::vector<DetonationFinishedCallback> callbacksDetonationFinish;
    std::vector<DetonationStepCallback> callbacksDetonationStep;
    std::vector<PredefinedFruitsHook> hooksPredefinedFruitsAdded;
    std::vector<PlaceSpecialFruitsInFigure> specialFruitsCreators;
    Effects animationExtensions;
    std::vector<TimedCallback> hooksBeforeAnimationStart;
    std::vector<BoosterCallback> getBoosterCallback;

    // Cells whose new pieces a feature makes.
    PointMap<RandomFruitCreator> fallDownCustomFruitSpawns;

    void registerAlgorithmExtention(std::unique_ptr<AlgorithmExtension> extension);
    // Null when there is none, or when it is no T.
    template <class T> T* getExtension(int id) const { return dynamic_cast<T*>(extensionById(id)); }
    template <class T> T* getExtension() const { return getExtension<T>(T::ID); }
    const std::vector<std::unique_ptr<AlgorithmExtension>>& extensions() const {
        return extensions_;
    }

    int NextID() { return ids_._NextID++; } // for every piece that the game makes

    void setUserInput(UserInput* input);
    void setAnimation(AnimationInterface* newAnimation);
    void startAnimation(); // closes an action
    void onAnimationCalculationEnded();
    void destroy(); // the level goes, although somebody may still hold its game

    // Around a simulated move: everything that changes in play, except board and status.
    void savePlay();
    void restorePlay();

private:
    struct Ids {
        int _NextID = 10000;
    };

    AlgorithmExtension* extensionById(int id) const;

    PlayRecords ownPlay_;
    InPlay<Ids> ids_{&ownPlay_};
    std::vector<std::unique_ptr<AlgorithmExtension>> extensions_;
    std::vector<AlgorithmExtension*> extensionsMap; // by id
};

} // namespace match3
