#include "game/player/level_manager.h"

#include "api_fixture.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "framework/loading/loading_task_list.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"
#include "match3/features/match3_config.h"

namespace game {
namespace {

class LevelManagerTest : public ApiTest {
protected:
    static void SetUpTestSuite() { Match3Config::init(); }
    static LevelManager& levels() { return LevelManager::Instance(); }
    static Player& player() { return Api::Instance().playerBypassingActions(); }
};

TEST_F(LevelManagerTest, ALevelsFirstResultCounts) {
    EXPECT_EQ(levels().playerNextLevel(), 1);
    levels().setLevelScore(0, 50, 0);
    levels().setLevelScore(1, 400, 5);
    levels().setLevelScore(1, 90, 5);
    EXPECT_EQ(levels().playerNextLevel(), 2);
    EXPECT_EQ(player().coins, 150);
    EXPECT_EQ(player().piggyCoins, 5);
    EXPECT_EQ(ApiPendingActions::Instance().getPendingActions().size(), 1u);
    EXPECT_EQ(LevelManager::getPlayerScore(player(), 1), 150);
    EXPECT_EQ(LevelManager::getPlayerScore(player(), 2), 0);
    EXPECT_EQ(levels().getRemainingLevelsCount(), 999);
    player().level.assign(1000, 1);
    EXPECT_TRUE(levels().isAllLevelsPassed());
}

TEST_F(LevelManagerTest, LoadsTheLevelsThatAreNeeded) {
    LogCapture log;
    EXPECT_EQ(levels().getPreloadLevelsLoadingTask({0, 1001}), nullptr);
    bool isDone = false;
    LoadingTaskExecutor::execute(levels().getPreloadLevelsLoadingTask({9, 3, 10}),
                                 [&] { isDone = true; });
    settle();
    ASSERT_TRUE(isDone);
    EXPECT_EQ(levels().getPreloadLevelsLoadingTask({9, 3, 10}), nullptr);
    EXPECT_TRUE(levels().getLevelById(9));
    EXPECT_TRUE(levels().getLevelById(10));
    EXPECT_FALSE(log.has("is not loaded"));

    LevelManager::relogin();
    EXPECT_TRUE(levels().getLevelById(1));
    EXPECT_TRUE(log.has("Collection with id: 1 is not loaded!"));
    EXPECT_FALSE(levels().getLevelById(1001));
    platform().resources = std::make_shared<Resources>("nowhere");
    EXPECT_FALSE(levels().getLevelById(10));
}

TEST_F(LevelManagerTest, HelpsThoseWhoWereLongAway) {
    player().previousLaunch = 1;
    Api::Instance().authenticateOffline([] {});
    EXPECT_EQ(levels().getLevelAssistance(), LevelAssistanceType::None);
    clock.pass(8 * 24 * 3600 + 1);
    EXPECT_NE(levels().getLevelAssistance(), LevelAssistanceType::None);
}

} // namespace
} // namespace game
