/*
 * Checks the counters of a running level (moves, score and aims) and the signals that report their
 * changes, without any board. The fixture loads a tiny level with 20 moves and one aim of two
 * reds, then counts signals while each test calls the status directly. A separate test covers the
 * signature of saved scores.
 */
#include "match3/board/core/game_status.h"

#include "match3/board/core/score_data.h"
#include "match3/board/level/level_info.h"

#include <gmock/gmock.h>

namespace match3 {
namespace {

class GameStatusTest : public testing::Test {
protected:
    GameStatusTest() {
        LevelInfo level(1, JSONObject(R"({"size": [1, 1], "table": [[1]], "score": [1, 2, 3],
            "fruits": ["Red"], "moves": 20, "tasks": {"maxActive": 1, "list":
            [{"task": "AimFruits", "taskTag": "Red", "quantity": 2}]}})"),
                        1);
        status.setLevelInfo(level);
        // Connected after the level is set, so that the counters hold only what the test itself
        // causes.
        status.signalMovesChanged.AddListener([this] { ++movesSignals; });
        status.signalScoreChanged.AddListener([this] { ++scoreSignals; });
        status.signalTaskChanged.AddListener([this](int, int) { ++taskSignals; });
    }

    GameStatus status;
    int movesSignals = 0;
    int scoreSignals = 0;
    int taskSignals = 0;
};

TEST_F(GameStatusTest, MovesNeverFallBelowZero) {
    EXPECT_EQ(status.moves(), 20);
    status.subtractMoves(25);
    EXPECT_EQ(status.moves(), 0);
    // What was subtracted beyond zero is not owed: 20 - 25 gives 0, and adding 5 gives 5.
    status.addMoves(5);
    EXPECT_EQ(status.moves(), 5);
    EXPECT_EQ(movesSignals, 2);
}

TEST_F(GameStatusTest, TheScoreStopsAtItsLimitAndAtASkippedBonus) {
    status.addScore(140);
    status.addScore(30);
    EXPECT_EQ(status.score(), 150);
    // Lowers the score from 150 to 120 and fixes it there, so the 10 added next is ignored. Four
    // calls thus lead to only three signals.
    status.setScoreToCalculatedScore(120);
    status.addScore(10);
    EXPECT_EQ(status.score(), 120);
    EXPECT_EQ(scoreSignals, 3);
}

TEST_F(GameStatusTest, ACollectedItemIsCountedAtOnceAndTellsWhenItArrives) {
    status.changeTaskQuantity(0, -1, false);
    EXPECT_EQ(taskSignals, 0);
    EXPECT_EQ(status.tasks->aimParts[0]->remaining, 1);
    // The second call for the same item only reports its arrival. Counting here as well would take
    // each item off twice.
    status.changeTaskQuantity(0, -1, true);
    EXPECT_EQ(taskSignals, 1);
    EXPECT_EQ(status.tasks->aimParts[0]->remaining, 1);
}

TEST_F(GameStatusTest, AimsAreCollectedBeforeTheyAreDone) {
    // Both reds are counted, but neither has been reported as arrived, so the aims are collected
    // while the task isn't done.
    status.changeTaskQuantity(0, -2, false);
    EXPECT_TRUE(status.areAimsCollected());
    EXPECT_FALSE(status.isTaskDone());
}

TEST_F(GameStatusTest, ACloneCountsForItself) {
    // The copy has its own moves and aims and doesn't call the listeners of the original, so
    // changing it raises no signal here.
    auto copy = status.clone();
    copy->subtractMoves(1);
    copy->changeTaskQuantity(0, -1, false);
    EXPECT_EQ(copy->moves(), 19);
    EXPECT_EQ(status.moves(), 20);
    EXPECT_EQ(status.tasks->aimParts[0]->remaining, 2);
    EXPECT_EQ(movesSignals, 0);
}

TEST(ScoreDataTest, IsSignedOnce) {
    // The words are shared by all ScoreData objects and must be set before the first signature is
    // made. The level goes into the text plus one: 9 becomes 10.
    ScoreData::setSignatureWords({"level ", " score "});
    ScoreData data;
    data.level = 9;
    data.score = 42;
    // printf 'level 10 score 42' | openssl sha1 -binary | base64
    EXPECT_EQ(data.toJSON().getString("sign"), "N7UThhIyElAS8TgFUsx2No1EnRk=");
    // The signature was made by the first toJSON and is kept, even though the score has changed
    // since.
    data.score = 43;
    EXPECT_EQ(data.toJSON().getString("sign"), "N7UThhIyElAS8TgFUsx2No1EnRk=");

    ScoreData other;
    other.fromJSON(JSONObject(R"({"level": 9, "score": 42, "sign": ""})"));
    EXPECT_EQ(other.sign, "");
    // Without a sign key the signature is worked out on loading. The level and score are those of
    // data above, so the result is the same; piggyCoins has no part in it.
    other.fromJSON(JSONObject(R"({"level": 9, "score": 42, "piggyCoins": 3})"));
    EXPECT_EQ(other.sign, "N7UThhIyElAS8TgFUsx2No1EnRk=");
    EXPECT_EQ(other.piggyCoins, 3);
}

} // namespace
} // namespace match3
