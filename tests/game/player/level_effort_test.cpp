#include "game/player/level_effort.h"

#include "api_fixture.h"

namespace game {
namespace {

using LevelEffortTest = ApiTest;

// The game helps by them, and analytics asks for the state of other levels.
TEST_F(LevelEffortTest, LossesOfTheCurrentLevelOutliveARestartAndQuestions) {
    LevelEffort::Instance().logLevelLose(1);
    JSONObject state;
    LevelEffort::Instance().current.appendLevelState(7, state);
    EXPECT_EQ(state.ToString(), R"({"levelBoosters":0,"startingBoosters":0,"videoMoves2":0})");
    EXPECT_EQ(LevelEffort::Instance().getLosesOnCurrentLevel(1), 1);

    settle();
    restart();
    EXPECT_EQ(LevelEffort::Instance().getLosesOnCurrentLevel(1), 1);
    EXPECT_EQ(LevelEffort::Instance().getLosesOnCurrentLevel(2), 0);
    EXPECT_EQ(LevelEffort::Instance().getTotalLosesBeforeLevel(3, 2), 1);
    EXPECT_EQ(LevelEffort::Instance().getTotalLosesBeforeLevel(3, 1), 0);
}

} // namespace
} // namespace game
