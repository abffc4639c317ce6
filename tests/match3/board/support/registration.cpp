#include "match3/board/core/core_shuffle_match3.h"
#include "match3/board/host/feature_manager.h"
#include "match3/board/pieces/standart_combinations.h"

#include <gtest/gtest.h>

#include <memory>

// Features are registered once for the process, before any test: their ids
// depend on the order.

namespace match3 {
namespace {

class Registration : public testing::Environment {
    void SetUp() override {
        TaskTypesConfig::registerTaskTypes();
        StandartCombinations::allowedColors = {1, 2, 3, 4, 5, 6};
        FeatureManager& registry = FeatureManager::Instance();
        registry.addFeature(std::make_unique<CoreShuffleMatch3>());
        registry.addFeature(std::make_unique<StandartCombinations>());
    }
};

testing::Environment* const registration = testing::AddGlobalTestEnvironment(new Registration);

} // namespace
} // namespace match3
