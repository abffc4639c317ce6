/*
 * Runs the kinds of piece that stay on the board until they are collected for an aim. The feature
 * takes the ids, reads the level's numbers and, if the level lists or places the kind, lets the
 * config's creator make the extension. In the game the extension first tops up the starting pieces
 * and then offers collect as a condition calculator. Derived classes decide through canStartIn and
 * canCollect where a piece may start and when it may go.
 */
#include "match3/features/base/collected_fruits.h"

#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/board/host/feature_manager.h"
#include "match3/board/pieces/default_swipe_combos.h"
#include "match3/features/base/read_settings.h"

#include <algorithm>
#include <utility>

namespace match3 {

CollectedFruitsFeature::CollectedFruitsFeature(Config config) : config(std::move(config)) {}

void CollectedFruitsFeature::init() {
    CustomFruit_Config& fruit = config.fruit;
    fruit.fruitType = FruitType::getId();
    // Needs the type taken just above; the matching calculator is offered by
    // getCalculatorConditionFruits.
    Fruit::registerConditionalType(fruit.fruitType);
    fruit.extensionId = AlgorithmExtension::assignExtensionID();
    fruit.aimInfo = FeatureManager::Instance().requireTaskType(fruit.aim);
    config.levelInfoId = LevelInfo::getExtensionID();
}

NameMap CollectedFruitsFeature::getFruitTypeMap() const {
    return {{getId(), config.fruit.fruitType}};
}

std::vector<LevelReader> CollectedFruitsFeature::getLevelReaders() {
    return {member<&CollectedFruitsFeature::readLevelInfo>(this)};
}

void CollectedFruitsFeature::readLevelInfo(LevelInfo& level, const JSONObject& level_info) {
    CollectedFruits_LevelInfo info;
    bool isListed =
        readSettings(level, level_info, config.levelInfoField, [&](const JSONObject& settings) {
            // A negative number counts as 0.
            info.on_start = std::max(0, settings.getInt("on_start"));
            info.max_on_table = settings.getInt("max_on_table");
            info.max_on_level = settings.getInt("max_on_level");
        });
    // Without the extension, pieces that the level places could never be collected.
    using Core = ShuffleMatch3Core_LevelInfo;
    // If the kind is placed but not listed, the defaults are stored: on_start is 0, so no pieces
    // are added to those placed.
    if (isListed ||
        level.getExtensionInfo<Core>(Core::ID)->placesFruitOfType(config.fruit.fruitType)) {
        *level.getExtensionInfo<CollectedFruits_LevelInfo>(config.levelInfoId) = info;
    }
}

AlgorithmExtensions CollectedFruitsFeature::getAlgorithmExtensions(LevelInfo& level) {
    AlgorithmExtensions own;
    if (level.hasExtensionInfo(config.levelInfoId)) {
        own.push_back(config.algorithmCreator(config));
    }
    return own;
}

CollectedFruits_AlgorithmExtension::CollectedFruits_AlgorithmExtension(
    const CollectedFruitsFeature::Config& config, int delayBeforeCollect)
    : CustomFruit_AlgorithmExtension(config.fruit), levelInfoId_(config.levelInfoId),
      delayBeforeCollect_(delayBeforeCollect) {}

void CollectedFruits_AlgorithmExtension::init() {
    CustomFruit_AlgorithmExtension::init();
    // The extension exists only when the level has this info. It is a copy, so changes during a
    // game do not reach the level.
    info = *algorithm->levelInfo->getExtensionInfo<CollectedFruits_LevelInfo>(levelInfoId_);
}

std::vector<FruitDetonationCalculator>
CollectedFruits_AlgorithmExtension::getCalculatorConditionFruits() {
    return {member<&CollectedFruits_AlgorithmExtension::collect>(this)};
}

std::vector<PredefinedFruitsHook> CollectedFruits_AlgorithmExtension::hooksPredefinedFruitsAdded() {
    // The order matters: onBoardFilled may rely on the starting pieces being in their cells.
    return {[this] {
        placeStartingFruits();
        onBoardFilled();
    }};
}

bool CollectedFruits_AlgorithmExtension::isOwn(const Cell& cell) const {
    return cell.fruit && cell.fruit->type == config.fruitType;
}

void CollectedFruits_AlgorithmExtension::placeStartingFruits() {
    // Own pieces already on the board are subtracted: with on_start 3 and one placed, two are
    // added; with four placed the number is -1 and the loop below does not run.
    int needed = info.on_start;
    PointList candidates;
    algorithm->table->forEach([&](const Cell* cell, Point p) {
        if (isOwn(*cell)) {
            --needed;
        } else if (canStartIn(*cell, p)) {
            candidates.push_back(p);
        }
    });
    // Taking the first ones of a shuffled list gives random cells without repeats. If there are
    // fewer candidates than needed, all are used.
    URandom::shuffleArray(candidates);
    for (int i = 0; i < std::min(needed, static_cast<int>(candidates.size())); ++i) {
        // Replaces whatever piece the cell held.
        algorithm->table->getCell(candidates[static_cast<std::size_t>(i)])->fruit = createFruit();
    }
}

std::optional<FruitDetonationResult>
CollectedFruits_AlgorithmExtension::collect(int delay, Shared<FigureDetonation> detonation,
                                            Point point, Cell* cell, bool) {
    // No result leaves the piece where it is, to be tried again later.
    if (!isOwn(*cell) || !canCollect(*cell)) {
        return std::nullopt;
    }
    if (!detonation) {
        // The aim, the removal and the result below all share one detonation, so one is made when
        // the caller has none.
        detonation = FigureDetonation::createFromPoint(point);
    }
    // Shifts all three alike: a delay of 100 and a wait of 200 give 300.
    delay += delayBeforeCollect_;
    // Keeps hold of the piece past its removal from the cell, because the result is built from it.
    Shared<Fruit> piece = cell->fruit;
    core->aims.onAimIsCollected(delay, detonation, point, config.aimInfo->taskType, 0);
    standartCombinations->removePointFruit(delay, detonation, point);
    onCollected();
    FruitDetonationResult result =
        standartCombinations->createFruitNormalResult(std::move(piece), delay);
    result.info = std::move(detonation);
    return result;
}

} // namespace match3
