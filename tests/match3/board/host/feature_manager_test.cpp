#include "engine/values/log.h"
#include "match3/board/host/algorithm_extension.h"
#include "match3/board/host/feature_manager.h"
#include "match3/board/level/level_info.h"
#include "match3/features/base/standart_layers.h"

#include <gmock/gmock.h>

#include <stdexcept>

namespace match3 {
namespace {

// What a level would read, with a name under which others switch it on.
class Painted : public Feature {
public:
    Painted(std::string id, int colour) : id_(std::move(id)), colour_(colour) {}

    NameMap getColorsMap() const override { return {{"Painted", colour_}}; }
    std::vector<LevelReader> getLevelReaders() override {
        return {[this](LevelInfo& level, const JSONObject&) { level.moves += colour_; }};
    }
    std::string getId() const override { return id_; }
    void enableFeature(LevelInfo& level) override { level.moves = colour_; }

private:
    std::string id_;
    int colour_;
};

TEST(FeatureManagerTest, GathersWhatFeaturesBring) {
    Painted first("paint", 20);
    Painted second("", 21);
    FeatureManager registry;
    registry.addFeature(first);
    registry.addFeature(second);
    EXPECT_EQ(registry.colorMapping.getValue("Painted"), 20);
    EXPECT_EQ(registry.getLevelReaders().size(), 2U);

    LevelInfo level(1, JSONObject(), 1);
    registry.enableFeature(level, "paint");
    EXPECT_EQ(level.moves, 20);
}

TEST(FeatureManagerTest, KnowsTaskTypesByName) {
    FeatureManager& registry = FeatureManager::Instance();
    const AimInfo* rollOut = registry.getTaskTypeByName("RollOut");
    ASSERT_TRUE(rollOut);
    EXPECT_EQ(rollOut->taskType, 13);
    EXPECT_FLOAT_EQ(rollOut->hardness, 3);
    EXPECT_EQ(registry.bossTasksAimInfo()->taskType, 0);
    EXPECT_THROW(registry.registerTaskType(AimInfo::create("AimFruits", 2)), std::logic_error);

    LogCapture log;
    EXPECT_EQ(registry.getTaskTypeByName("Boss"), nullptr);
    EXPECT_TRUE(log.has("No task info=Boss"));

    // Else its items would count for nothing, without a word.
    StandartLayers misspelt{{.featureName = "Misspelt", .aim = "Jely"}};
    EXPECT_THROW(FeatureManager().addFeature(misspelt), std::logic_error);
}

} // namespace
} // namespace match3
