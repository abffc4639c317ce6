#pragma once

#include "engine/values/event.h"
#include "framework/signals/signals.h"
#include "match3/board/level/aims.h"
#include "match3/fwd.h"

#include <memory>

namespace match3 {

using SignalIntInt = Event<int, int>;

// A number that isn't found in memory by looking for its value.
class MaskedInt {
public:
    operator int() const { return masked_ ^ KEY; }
    MaskedInt& operator=(int value) {
        masked_ = value ^ KEY;
        return *this;
    }

private:
    static constexpr int KEY = 0x5ad1c3e7;
    int masked_ = KEY;
};

// Moves, score and aims of a running level. The pipeline uses up moves and counts the aims; the
// view adds the score and reports collected items while it plays them.
class GameStatus {
public:
    static constexpr int MaxScore_NormalLevel = 150;

    GameStatus() = default;
    void setLevelInfo(const LevelInfo& level);
    std::shared_ptr<GameStatus> clone() const; // with signals of its own

    bool canAddScore = true;
    int MaxScore = MaxScore_NormalLevel; // 0: no limit
    Shared<AimList> tasks;

    SignalVoid signalScoreChanged;
    SignalVoid signalMovesChanged;
    SignalIntInt signalTaskChanged; // aim part id, change

    int moves() const { return _moves; }
    void setMoves(int moves) { _moves = moves; }
    int score() const { return _score; }
    void setScore(int score) { _score = score; }

    void addMoves(int quantity);
    void subtractMoves(int quantity); // never below 0
    void addScore(int scoreDiff);
    // When the player skips the bonus: what its effects would still add is ignored.
    void setScoreToCalculatedScore(int calculatedScore);

    // Silently counts the aim; with `signal` only tells the listeners, when the item has arrived.
    void changeTaskQuantity(int task_id, int diff, bool signal);
    bool isTaskDone() const;
    bool areAimsCollected() const;

private:
    MaskedInt _moves;
    MaskedInt _score;
};

} // namespace match3
