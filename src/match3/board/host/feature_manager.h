#pragma once

#include "engine/values/ordered_map.h"
#include "match3/board/host/feature.h"
#include "match3/board/level/aims.h"
#include "match3/board/model/string_to_int.h"
#include "match3/fwd.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace match3 {

struct TaskType {
    static constexpr int None = 0;
    static inline int FreeId = 1;
    static int getId() { return FreeId++; }
};

// All features of the process. The order of registration fixes every id, the order in which level
// readers run and the order in which extensions are asked.
class FeatureManager {
public:
    static constexpr std::string_view BossTaskName = "Boss";
    static FeatureManager& Instance();

    StringToInt colorMapping;
    StringToInt fruitTypeMapping;
    StringToInt fruitLineDirectionMapping;
    StringToInt aimTaskTagMapping;

    void addFeature(Feature& feature); // lives as long as the registry
    const std::vector<Feature*>& features() const { return _features; }
    // Switches a feature on for a level; features do this for others that their data needs.
    void enableFeature(LevelInfo& self, std::string_view feature_id);

    const std::vector<LevelReader>& getLevelReaders() const { return _levelReader; }
    AlgorithmExtensions getAlgorithmExtensions(LevelInfo& level);

    void registerTaskType(AimInfo info);
    void registerBossTaskInfo(AimInfo info);
    // Null and an error line when unknown. What a feature counts for must be known: the second form
    // throws std::logic_error.
    const AimInfo* getTaskTypeByName(std::string_view name) const;
    const AimInfo* requireTaskType(std::string_view name) const;
    std::vector<const AimInfo*> aims() const; // without the boss
    const AimInfo* bossTasksAimInfo() const { return bossTasksAimInfo_.get(); }

private:
    std::vector<Feature*> _features;
    std::vector<LevelReader> _levelReader;
    OrderedMap<std::string, Feature*> featuresIds;
    OrderedMap<std::string, std::unique_ptr<AimInfo>> taskTypes;
    std::unique_ptr<AimInfo> bossTasksAimInfo_;
};

} // namespace match3
