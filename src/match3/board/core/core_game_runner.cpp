/*
 * Runs the turn cycle around the detonation stage: it sets up the opening, spends moves and,
 * whenever the view reports that an animation has ended, either ends the game or hands the board
 * back with a hint. isBoardDead and movesErased are set while an action is computed but acted on
 * in onAnimationEnd, so the result follows what the player has seen. In solver statistics mode the
 * signals and the cost of a move are skipped. prepareForGame fills the board that startGame then
 * detonates, so it has to come first.
 */
#include "match3/board/core/core_game_runner.h"

#include "engine/values/log.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <algorithm>
#include <utility>

namespace match3 {

void Core_GameRunner::setAnimation(AnimationInterface* animation) {
    algorithm->setAnimation(animation);
    animation->setTable(*algorithm->table, *core->level_info);
    // Holds the core weakly, so a view that outlives the game neither keeps it alive nor calls
    // into a destroyed one.
    animation->setAnimationEndCallback([game = core->self] {
        if (std::shared_ptr<ShuffleMatch3Core> live = game.lock()) {
            live->gameRunner.onAnimationEnd();
        }
    });
    animation->setGameStatus(core->game_status);
}

void Core_GameRunner::prepareForGame() {
    const std::vector<Booster>& chosen = core->boosters.starting_boosters;
    if (std::find(chosen.begin(), chosen.end(), Booster::Start_Moves5) != chosen.end()) {
        core->game_status->addMoves(5);
    }
    core->fruitSpawn.fillTableOnStart();
}

void Core_GameRunner::startGame() {
    if (std::exchange(game_started, true)) {
        return;
    }
    core->detonation.prepareForDetonation();
    // This pass leaves the animation unstarted; the second one, after the boosters have been
    // added, starts it.
    core->detonation.startDetonation({.noMoveSubtracting = true, .noAnimationAutoStart = true});
    isBoardDead = false; // the starting boosters may still bring a move
    core->boosters.addStartingBoosters();
    core->detonation.prepareForDetonation();
    core->detonation.startDetonation({.noMoveSubtracting = true});
}

void Core_GameRunner::startAnimationCalculation() {
    if (calculationActive) {
        logWarning("The calculation is already running");
        return;
    }
    calculationActive = true;
    // A verdict left from the previous action would make onAnimationEnd end a game that can go on.
    isBoardDead = false;
    core->detonation.onCalculationStarted();
    core->fallDown.onCalculationStarted();
    AnimationInterface* view = algorithm->animation.get();
    if (view && !core->solver.isSolverStatisticsMode) {
        view->signalAnimationStarted.Invoke();
    }
}

void Core_GameRunner::onUserAction() {
    if (!core->solver.isSolverStatisticsMode) {
        core->signalSwipe.Invoke();
    }
}

void Core_GameRunner::useMove() {
    if (!core->solver.isSolverStatisticsMode) {
        core->game_status->subtractMoves(1);
    }
}

void Core_GameRunner::onAnimationEnd() {
    bool simulated = core->solver.isSolverStatisticsMode;
    // In the bonus phase the result is already settled; going on from here could signal it again
    // through endTheGame.
    if (bonus_score_added) {
        if (!simulated) {
            core->signalBonusScoreAdded.Invoke();
        }
        return;
    }
    // Has to precede isGameEnd, which reads the count: with 7 moves left, 7 are subtracted and the
    // game ends. Clearing the flag spares moves that are added later.
    if (std::exchange(movesErased, false)) {
        core->game_status->subtractMoves(core->game_status->moves());
    }
    AnimationInterface* view = algorithm->animation.get();
    if (view && !simulated) {
        view->signalAnimationFinished.Invoke();
    }
    if (isGameEnd() || isBoardDead) {
        endTheGame();
    } else if (view) {
        view->showHint();
        view->showTableDirectionAnimation();
    }
}

bool Core_GameRunner::isGameEnd() const {
    return !core->solver.isSolverStatisticsMode &&
           (core->game_status->moves() <= 0 || isGameTaskFinished());
}

bool Core_GameRunner::isGameTaskFinished() const { return core->game_status->isTaskDone(); }

void Core_GameRunner::endTheGame() {
    core->input.stopTrackingTouch();
    if (core->solver.isSolverStatisticsMode) {
        return;
    }
    // The win is tested first, so finishing the task with the last move, or on a dead board, still
    // wins.
    if (isWin()) {
        core->signalWin.Invoke();
    } else if (isBoardDead) {
        core->signalLoseNoMoves.Invoke();
    } else {
        core->signalLose.Invoke();
    }
}

void Core_GameRunner::onNoMoreMoves() {
    isBoardDead = true; // told when the player has seen how it came to that
}

void Core_GameRunner::addBonusScore() {
    bonus_score_added = true;
    mainLevelFinished = true;
    core->detonation.addBonusScore();
}

void Core_GameRunner::addAdditionalMoves(int moves) {
    core->game_status->addMoves(moves);
    // Reverses the stop in endTheGame, so that a game that ran out of moves can continue.
    core->input.startTrackingTouch();
    if (AnimationInterface* view = algorithm->animation.get()) {
        view->showHint();
    }
}

void Core_GameRunner::addFruitColorsIfFew() { core->detonation.addFruitColorsIfFew(); }

} // namespace match3
