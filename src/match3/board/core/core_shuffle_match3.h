#pragma once

#include "match3/board/host/feature.h"
#include "match3/board/timeline/state_id.h"
#include "match3/fwd.h"

#include <string_view>
#include <vector>

namespace match3 {

// The core as the first of the features: reads the board itself, and gives every game its core.
class CoreShuffleMatch3 : public Feature {
public:
    static constexpr std::string_view FeatureName = "CoreShuffleMatch3";
    static inline StateId stateId{0};
    static inline int StateZone = 0;

    void init() override;
    std::vector<LevelReader> getLevelReaders() override;
    AlgorithmExtensions getAlgorithmExtensions(LevelInfo& level) override;

    static void readCommonInfo(LevelInfo& self, const JSONObject& level_info);
    static void readTable(LevelInfo& self, const JSONObject& level_info);
    static void readPortals(LevelInfo& self, const JSONObject& level_info);

private:
    static void readSpawnCells(Table& table, const JSONArray& spawn_points);
    static void readEmptyStartCells(Table& table, const JSONArray& empty_start_array);
};

} // namespace match3
