/*
 * Lets a solver play a game, either in one go or move by move in step with the animations.
 * resetInput() and setGameManager() must come before startCalculations(), which needs the solver,
 * the callback and the game. In one go, a loop calls nextMove() until it fails; interactively,
 * each move waits for a pause, and the end of an animation plans the next. Both ways finish in
 * endGame().
 */
#include "game/devtools/solver/console_input.h"

#include "game/devtools/solver/solver_algorithm.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <utility>

namespace game {

void ConsoleInput::resetInput(std::shared_ptr<const SolverAlgorithm> newSolver, bool isInteractive,
                              CallbackSolver end) {
    solver = std::move(newSolver);
    interactive = isInteractive;
    endGameCallback = std::move(end);
    planned_.end();
    showing_ = false;
    moves_made = 0;
    started = false;
    ended = false;
}

// The input serves one game after another: it must not go on listening to the last.
void ConsoleInput::setGameManager(ShuffleMatch3Core* core) {
    // One lambda both adds and removes, so the two always cover the same signals.
    auto listen = [&](ShuffleMatch3Core& game, auto change) {
        for (SignalVoid* end : {&game.signalWin, &game.signalLose, &game.signalLoseNoMoves}) {
            (end->*change)(bind(this, &ConsoleInput::endGame));
        }
    };
    if (auto last = manager.lock()) {
        listen(*last, &SignalVoid::RemoveListener);
    }
    manager = core->self;
    listen(*core, &SignalVoid::AddListener);
}

void ConsoleInput::init(AnimationInterface* view) {
    auto listen = [&](AnimationInterface& shown, auto change) {
        (shown.signalAnimationStarted.*change)(bind(this, &ConsoleInput::onAnimationStarted));
        (shown.signalAnimationFinished.*change)(bind(this, &ConsoleInput::onEndOfSwipe));
    };
    // `view_` is a plain pointer, so the last view must still exist when another is set.
    if (view_) {
        listen(*view_, &SignalVoid::RemoveListener);
    }
    view_ = view;
    listen(*view, &SignalVoid::AddListener);
}

void ConsoleInput::startCalculations() {
    bool isFirst = !std::exchange(started, true);
    if (interactive) {
        ended = false; // after a loss, for which somebody has bought more moves
        planNextMove();
        return;
    }
    if (!isFirst) {
        return;
    }
    while (moves_made < MaxMoves && nextMove()) {
    }
    // Needed when MaxMoves is used up; if the game has ended already, `ended` turns this call into
    // nothing.
    endGame();
}

bool ConsoleInput::nextMove() {
    std::shared_ptr<ShuffleMatch3Core> game = manager.lock();
    if (ended || !game) {
        return false;
    }
    std::optional<GameMove> move = solver->getNextMove(*game);
    if (!move) {
        endGame();
        return false;
    }
    // Counted before the swipe, because a win signalled during it leads to endGame(), which
    // reports this number.
    ++moves_made;
    bool accepted = game->swipe.swipe(move->swipe, move->to);
    signalMoveMade.Invoke(*move);
    if (!accepted) {
        endGame();
    }
    return accepted;
}

// While something is shown, its end plans the move.
void ConsoleInput::planNextMove() {
    // Drops a move that is still waiting, so that two are never planned at once.
    planned_.end();
    if (!showing_) {
        planned_ = moveAfterPause();
    }
}

Task<> ConsoleInput::moveAfterPause() {
    co_await seconds(SecondsBetweenMoves);
    nextMove();
}

void ConsoleInput::onEndOfSwipe() {
    showing_ = false;
    if (!interactive) {
        return;
    }
    if (!started) {
        startCalculations();
    } else if (moves_made < MaxMoves) {
        planNextMove();
    } else {
        endGame();
    }
}

void ConsoleInput::endGame() {
    std::shared_ptr<ShuffleMatch3Core> game = manager.lock();
    // The game is checked first, so `ended` is set only when a result can be reported, and the
    // callback runs once until `ended` is reset.
    if (!game || std::exchange(ended, true)) {
        return;
    }
    SolverLevelResult result;
    // The count of moves stands only for a win; running out of MaxMoves with aims left is reported
    // as LostMoves.
    result.moves = game->game_status->isTaskDone() ? moves_made : SolverLevelResult::LostMoves;
    result.score = game->game_status->score();
    endGameCallback(result);
}

} // namespace game
