/*
 * Registers the features of the process and merges what each brings: names, level readers and, for
 * every new game, extensions. It also owns the aims, which features look up by name. Features must
 * be added before a level is read or a game built, since both see just what is registered by then.
 */
#include "match3/board/host/feature_manager.h"

#include "engine/values/log.h"
#include "match3/board/host/algorithm_extension.h"

#include <fmt/format.h>

#include <iterator>
#include <stdexcept>

namespace match3 {

FeatureManager& FeatureManager::Instance() {
    static FeatureManager instance;
    return instance;
}

void FeatureManager::addFeature(Feature& feature) {
    _features.push_back(&feature);
    // Must come before the name maps are asked for, because they hand out the ids that init takes.
    feature.init();
    colorMapping.addDictionary(feature.getColorsMap());
    fruitTypeMapping.addDictionary(feature.getFruitTypeMap());
    fruitLineDirectionMapping.addDictionary(feature.getFruitLineDirectionMap());
    aimTaskTagMapping.addDictionary(feature.getAimTaskTagsMap());
    for (LevelReader& reader : feature.getLevelReaders()) {
        _levelReader.push_back(std::move(reader));
    }
    if (std::string id = feature.getId(); !id.empty()) {
        featuresIds.set(id, &feature);
    }
}

void FeatureManager::enableFeature(LevelInfo& self, std::string_view feature_id) {
    featuresIds.at(feature_id)->enableFeature(self);
}

// Asks in order of registration, which Algorithm keeps, so an extension's init can find those of
// features added earlier.
AlgorithmExtensions FeatureManager::getAlgorithmExtensions(LevelInfo& level) {
    AlgorithmExtensions all;
    for (Feature* feature : _features) {
        AlgorithmExtensions own = feature->getAlgorithmExtensions(level);
        std::move(own.begin(), own.end(), std::back_inserter(all));
    }
    return all;
}

// The name is checked before an id is taken, so a rejected duplicate uses none up. Ids start at 1,
// as 0 is TaskType::None.
void FeatureManager::registerTaskType(AimInfo info) {
    if (taskTypes.contains(info.taskTypeName)) {
        throw std::logic_error("TaskType already registered=" + info.taskTypeName);
    }
    info.taskType = TaskType::getId();
    // Copied first, because the move below empties info along with its name.
    std::string name = info.taskTypeName;
    taskTypes.set(name, std::make_unique<AimInfo>(std::move(info)));
}

// Overwrites the name and type given. The boss is held outside taskTypes, so aims() doesn't list
// it. A second call destroys the earlier info, and pointers to it end there.
void FeatureManager::registerBossTaskInfo(AimInfo info) {
    info.taskTypeName = BossTaskName;
    info.taskType = TaskType::None;
    bossTasksAimInfo_ = std::make_unique<AimInfo>(std::move(info));
}

const AimInfo* FeatureManager::getTaskTypeByName(std::string_view name) const {
    auto found = taskTypes.find(name);
    if (found == taskTypes.end()) {
        engine::logError(fmt::format("No task info={}", name));
        return nullptr;
    }
    // Stays valid while the entry exists, since the map holds only a pointer to the info.
    return found->second.get();
}

std::vector<const AimInfo*> FeatureManager::aims() const {
    std::vector<const AimInfo*> all;
    for (const auto& [name, info] : taskTypes) {
        all.push_back(info.get());
    }
    return all;
}

// An unknown name leaves an error line from the lookup as well as the exception.
const AimInfo* FeatureManager::requireTaskType(std::string_view name) const {
    const AimInfo* found = getTaskTypeByName(name);
    return found ? found : throw std::logic_error(fmt::format("there is no aim \"{}\"", name));
}

} // namespace match3
