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

AlgorithmExtensions FeatureManager::getAlgorithmExtensions(LevelInfo& level) {
    AlgorithmExtensions all;
    for (Feature* feature : _features) {
        AlgorithmExtensions own = feature->getAlgorithmExtensions(level);
        std::move(own.begin(), own.end(), std::back_inserter(all));
    }
    return all;
}

void FeatureManager::registerTaskType(AimInfo info) {
    if (taskTypes.contains(info.taskTypeName)) {
        throw std::logic_error("TaskType already registered=" + info.taskTypeName);
    }
    info.taskType = TaskType::getId();
    std::string name = info.taskTypeName;
    taskTypes.set(name, std::make_unique<AimInfo>(std::move(info)));
}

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
    return found->second.get();
}

void TaskTypesConfig::registerTaskTypes() {
    FeatureManager& registry = FeatureManager::Instance();
    registry.registerBossTaskInfo(AimInfo::create("Boss", 1));
    // The order gives the task types their numbers.
    for (const auto& [name, hardness] : std::initializer_list<std::pair<const char*, float>>{
             {"AimFruits", 1},
             {"Jelly", 3},
             {"Honey", 4},
             {"Collect1", 1.5F},
             {"Collect2", 1.5F},
             {"MoveDown1", 10},
             {"MoveDown2", 10},
             {"FindUnder", 4},
             {"Chocolate", 2},
             {"Shell", 2},
             {"BlackShell", 8},
             {"FindUnderBig", 7},
             {"RollOut", 3},
         }) {
        registry.registerTaskType(AimInfo::create(name, hardness));
    }
}

} // namespace match3
