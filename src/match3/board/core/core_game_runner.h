#pragma once

#include "match3/board/core/core_stage.h"
#include "match3/board/host/in_play.h"
#include "match3/fwd.h"

namespace match3 {

struct GameRunnerInPlay {
    bool calculationActive = false; // an action is being computed
    bool bonus_score_added = false; // the bonus phase has begun
    bool mainLevelFinished = false; // aims no longer count, features add nothing new
    bool game_started = false;
    bool isBoardDead = false; // since this action: no move is possible, and no shuffle gives one
    bool movesErased = false; // by this action: when it has been shown, none are left
};

// The turns: starts the game, uses up moves, and decides at the end of each animation whether the
// level is won, lost or goes on.
class Core_GameRunner : public CoreStage, public InPlay<GameRunnerInPlay> {
public:
    using InPlay::InPlay;

    void setAnimation(AnimationInterface* animation);
    void prepareForGame();
    void startGame(); // once: resolves and shows the opening

    void startAnimationCalculation();
    void onAnimationCalculationEnded() { calculationActive = false; }
    void onUserAction();
    void useMove();
    void onAnimationEnd(); // called by the view

    bool isGameEnd() const;
    bool isGameTaskFinished() const;
    bool isWin() const { return isGameTaskFinished(); }
    void endTheGame();
    void onNoMoreMoves();

    void addBonusScore();
    void addAdditionalMoves(int moves);
    void addFruitColorsIfFew();
};

} // namespace match3
