/*
 * Holds the counters of a running level and tells listeners when they change. The plain setters
 * are silent; the add and subtract methods go through them and then signal. Aims have two separate
 * paths: one changes the list, the other only sends the signal.
 */
#include "match3/board/core/game_status.h"

#include "match3/board/level/level_info.h"

#include <algorithm>

namespace match3 {

void GameStatus::setLevelInfo(const LevelInfo& level) {
    MaxScore = MaxScore_NormalLevel;
    setMoves(level.moves);
    tasks = level.tasks->clone();
    tasks->start();
}

// The aims are cloned as well, so counting on the copy leaves this game's list alone.
std::shared_ptr<GameStatus> GameStatus::clone() const {
    auto copy = std::make_shared<GameStatus>();
    copy->_moves = _moves;
    copy->_score = _score;
    copy->tasks = tasks->clone();
    return copy;
}

void GameStatus::addMoves(int quantity) {
    setMoves(moves() + quantity);
    signalMovesChanged.Invoke();
}

void GameStatus::subtractMoves(int quantity) {
    setMoves(std::max(0, moves() - quantity));
    signalMovesChanged.Invoke();
}

void GameStatus::addScore(int scoreDiff) {
    if (!canAddScore) {
        return;
    }
    // With the limit at 150, a score of 140 plus 20 becomes 150.
    int sum = score() + scoreDiff;
    setScore(MaxScore == 0 ? sum : std::min(MaxScore, sum));
    signalScoreChanged.Invoke();
}

// Sets the score directly, without the limit of addScore, and then closes addScore so that later
// effects can't count twice.
void GameStatus::setScoreToCalculatedScore(int calculatedScore) {
    setScore(calculatedScore);
    canAddScore = false;
    signalScoreChanged.Invoke();
}

void GameStatus::changeTaskQuantity(int task_id, int diff, bool signal) {
    if (signal) {
        signalTaskChanged.Invoke(task_id, diff);
    } else {
        tasks->changeQuantity(task_id, diff);
    }
}

bool GameStatus::isTaskDone() const { return tasks->isFinished(); }

bool GameStatus::areAimsCollected() const { return tasks->areCollected(); }

} // namespace match3
