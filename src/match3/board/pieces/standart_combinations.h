#pragma once

#include "match3/board/core/new_fruit_type_info.h"
#include "match3/board/host/feature.h"
#include "match3/board/timeline/state_id.h"
#include "match3/fwd.h"

#include <string_view>
#include <vector>

namespace match3 {

// The pieces that every level has: seven colours, and the special pieces made from larger matches.
class StandartCombinations : public Feature {
public:
    static constexpr std::string_view FeatureName = "StandartCombinations";
    static inline StateId stateId{0};
    static inline int StateZone = 0;
    static inline std::vector<int> allowedColors; // those that the end of a level may add

    void init() override;
    NameMap getColorsMap() const override;
    NameMap getFruitTypeMap() const override;
    NameMap getFruitLineDirectionMap() const override;
    NameMap getAimTaskTagsMap() const override;
    std::vector<LevelReader> getLevelReaders() override;
    AlgorithmExtensions getAlgorithmExtensions(LevelInfo& level) override;

    static void readAllowedFruits(LevelInfo& self, const JSONObject& level_info);
    static void readPredefinedFruits(LevelInfo& self, const JSONObject& level_info);

    static NewFruitTypeInfo createSuperFruitNewFruitInfo();
    static NewFruitTypeInfo createBombNewFruitInfo();
    static NewFruitTypeInfo createLineNewFruitInfo(); // of a random direction
};

} // namespace match3
