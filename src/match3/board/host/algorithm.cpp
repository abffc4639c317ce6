/*
 * Builds one game's set of extensions and gathers their hooks into flat lists, one per kind of
 * question. The constructor registers each extension in the order given, which then fixes the
 * order of every hook list. Afterwards the calls for input, save, restore and teardown are passed
 * on to the extensions in that same order. Effects travel separately: they are collected at
 * registration and handed to the view in setAnimation.
 */
#include "match3/board/host/algorithm.h"

#include "engine/values/log.h"
#include "match3/board/host/feature_manager.h"

#include <fmt/format.h>

#include <iterator>

namespace match3 {

namespace {

template <class T> void appendList(std::vector<T>& destination, std::vector<T> hooks) {
    std::move(hooks.begin(), hooks.end(), std::back_inserter(destination));
}

} // namespace

// The level is copied, not moved, into the first argument: arguments are evaluated in no fixed
// order, and the other one still reads level.levelInfo.
Algorithm::Algorithm(Table* table_, ExtendedLevelInfo level)
    : Algorithm(table_, level,
                FeatureManager::Instance().getAlgorithmExtensions(*level.levelInfo)) {}

// levelInfo points into fullLevelInfo, so that field must stay declared before it. taskPlanner
// receives a game whose hook lists aren't constructed yet.
Algorithm::Algorithm(Table* table_, ExtendedLevelInfo level, AlgorithmExtensions own)
    : table(table_), fullLevelInfo(std::move(level)), levelInfo(fullLevelInfo.levelInfo.get()),
      taskPlanner(*this) {
    for (auto& extension : own) {
        registerAlgorithmExtention(std::move(extension));
    }
    // The loop moves the pointers out but leaves the emptied elements, so the size still counts
    // the extensions.
    logInfo(fmt::format("AlgorithmExtensions Registered = {}", own.size()));
}

Algorithm::~Algorithm() = default;

// The order matters: init may need the game, and the hooks are asked for only after init. During
// init an extension finds those registered earlier through getExtension, but not itself.
void Algorithm::registerAlgorithmExtention(std::unique_ptr<AlgorithmExtension> registered) {
    AlgorithmExtension& extension = *registered;
    extension.setAlgorithm(this);
    extension.init();

    appendList(swipeComboProcessors, extension.getSwipeCombos());
    appendList(calculatorFruit, extension.getCalculatorFruit());
    appendList(calculatorConditionalFruit, extension.getCalculatorConditionFruits());
    appendList(calculatorTopLayers, extension.getTopLayersCalculator());
    appendList(calculatorBottomLayers, extension.getBottomLayersCalculator());
    appendList(animationExtensions, extension.getAnimationExtensions());
    appendList(callbacksDetonationStart, extension.getDetonationStartCallbacks());
    appendList(callbacksDetonationFinish, extension.getDetonationFinishedCallbacks());
    appendList(callbacksDetonationStep, extension.getDetonationStepCallbacks());
    appendList(specialFruitsCreators, extension.getSpecialFruitsPlacer());
    appendList(hooksBeforeAnimationStart, extension.hooksBeforeAnimationStart());
    appendList(getBoosterCallback, extension.getApplyBooster());
    appendList(hooksPredefinedFruitsAdded, extension.hooksPredefinedFruitsAdded());

    // Id 0 means that nobody looks the extension up. With an empty map, id 5 grows it to six
    // slots, and slots 0 to 4 stay null.
    if (int id = extension.getId(); id != 0) {
        auto index = static_cast<std::size_t>(id);
        if (index >= extensionsMap.size()) {
            extensionsMap.resize(index + 1);
        }
        extensionsMap[index] = &extension;
    }
    // Moving the unique_ptr leaves the object where it is, so the raw pointer in extensionsMap
    // stays valid.
    extensions_.push_back(std::move(registered));
}

// A negative id becomes a huge index and gives null, as does a gap between ids.
AlgorithmExtension* Algorithm::extensionById(int id) const {
    auto index = static_cast<std::size_t>(id);
    return index < extensionsMap.size() ? extensionsMap[index] : nullptr;
}

void Algorithm::setUserInput(UserInput* input) {
    for (const auto& extension : extensions_) {
        extension->setUserInput(input);
    }
}

// Must get a view, not null. Effects of extensions registered after this call don't reach it.
void Algorithm::setAnimation(AnimationInterface* newAnimation) {
    animation = newAnimation;
    newAnimation->registerExtensions(animationExtensions);
}

void Algorithm::startAnimation() {
    // The end frame is read anew for each hook, so tasks that one hook appends can shift the next
    // one's time.
    for (const auto& hook : hooksBeforeAnimationStart) {
        hook(taskPlanner.lastTaskEndFrame);
    }
    taskPlanner.startAnimation();
}

void Algorithm::onAnimationCalculationEnded() {
    for (const auto& extension : extensions_) {
        extension->onAnimationCalculationEnded();
    }
}

void Algorithm::destroy() {
    for (const auto& extension : extensions_) {
        extension->destroy();
    }
}

// Holds one saved state: a second save overwrites the first. ownPlay_ covers the id counter, so if
// a simulated move takes it from 10000 to 10003, restorePlay brings back 10000.
void Algorithm::savePlay() {
    ownPlay_.savePlay();
    for (const auto& extension : extensions_) {
        extension->savePlay();
    }
}

// Restoring swaps the records, so a second restore without a new save would bring the simulated
// values back.
void Algorithm::restorePlay() {
    ownPlay_.restorePlay();
    for (const auto& extension : extensions_) {
        extension->restorePlay();
    }
}

} // namespace match3
