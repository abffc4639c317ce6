#include "game/farm/growth/farm_level_manager.h"

#include "game/farm/farm_economy_fixture.h"

#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;

class FarmLevelManagerTest : public FarmEconomyTest {
public:
    FarmLevelManager& farm() { return FarmLevelManager::Instance(); }
    void reach(int level, int experience) {
        changePlayer([=](Player& changed) {
            changed.builder.farmLevel = level;
            changed.experience = experience;
        });
    }
};

TEST_F(FarmLevelManagerTest, TellsTheWayToTheNextLevel) {
    struct Case {
        int level, experience, gained, span;
    };
    for (const auto& [level, experience, gained, span] :
         std::initializer_list<Case>{{1, 40, 40, 100},
                                     {1, 260, 100, 100},
                                     {2, 90, 0, 150}, // fewer than the level itself needs
                                     {3, 300, 50, 200},
                                     {4, 500, 50, 0}}) {
        reach(level, experience);
        FarmLevelInfo info = farm().getNextLevelExperience();
        EXPECT_EQ(info.hasNextLevel, level < 4);
        EXPECT_EQ(info.currentLevelExperience, gained) << level << ", " << experience;
        EXPECT_EQ(info.nextLevelExperience, span);
    }
}

TEST_F(FarmLevelManagerTest, RisesByAllLevelsAtOnce) {
    std::vector<int> heard;
    farm().signalOnFarmLevelChanged.AddListener([&](int level) { heard.push_back(level); });
    EXPECT_FALSE(farm().performLevelUp());
    reach(1, 260);
    EXPECT_EQ(farm().getNextLevelInfo().rewardCrystals, 5);
    EXPECT_TRUE(farm().performLevelUp());
    EXPECT_THAT(heard, ElementsAre(2, 3));
    EXPECT_EQ(player().crystals, 12);
    EXPECT_FALSE(farm().performLevelUp());
}

TEST_F(FarmLevelManagerTest, StopsWhenTheRecordDoesNotRise) {
    JSONObject json{rules};
    json.getArray("farmLevel")->getObject(1)->set("crystals", -5); // which no action may bring
    RulesManager::Instance().setRules(JSONObject::read<Rules>(json));
    reach(1, 260);
    LogCapture log;
    EXPECT_FALSE(farm().performLevelUp());
}

} // namespace
} // namespace game
