/*
 * Lets a solver play a match-3 game and hands the result to `endGameCallback`, at most once per
 * reset. Without `interactive` the moves are made in one loop; with it, the end of an animation
 * plans the next move after a pause. `resetInput` and `setGameManager` come before
 * `startCalculations`, as a move needs both a solver and a game.
 */
#include "devtools/solver/console_input.h"

#include "devtools/solver/solver_algorithm.h"
#include "framework/core/each_second.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <utility>

namespace game {

void ConsoleInput::resetInput(std::shared_ptr<const SolverAlgorithm> newSolver, bool isInteractive,
                              CallbackSolver end) {
    solver = std::move(newSolver);
    interactive = isInteractive;
    endGameCallback = std::move(end);
    moves_made = 0;
    started = false;
    ended = false;
}

// The input serves one game after another: it must not go on listening to the last.
void ConsoleInput::setGameManager(ShuffleMatch3Core* core) {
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
    if (view_) {
        view_->signalAnimationFinished.RemoveListener(bind(this, &ConsoleInput::onEndOfSwipe));
    }
    view_ = view;
    view->signalAnimationFinished.AddListener(bind(this, &ConsoleInput::onEndOfSwipe));
}

void ConsoleInput::startCalculations() {
    if (std::exchange(started, true)) {
        return;
    }
    if (interactive) {
        planNextMove();
        return;
    }
    while (moves_made < MaxMoves && nextMove()) {
    }
    // Needed when the loop stops at MaxMoves; if the game has already ended, this changes nothing.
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
    // Counted before the swipe, since a win during it may call `endGame`, whose result must
    // include this move.
    ++moves_made;
    bool accepted = game->swipe.swipe(move->swipe, move->to);
    signalMoveMade.Invoke(*move);
    if (!accepted) {
        endGame();
    }
    return accepted;
}

void ConsoleInput::planNextMove() {
    EachSecond::waitSecondsInObject(*this, SecondsBetweenMoves, [this] { nextMove(); });
}

void ConsoleInput::onEndOfSwipe() {
    if (!interactive) {
        return;
    }
    // The first animation to finish starts the play; later ones plan a move each until MaxMoves is
    // reached.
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
    // `ended` is set only while the game exists; once the game is gone, no result is reported.
    if (!game || std::exchange(ended, true)) {
        return;
    }
    SolverLevelResult result;
    result.moves = game->game_status->isTaskDone() ? moves_made : SolverLevelResult::LostMoves;
    result.score = game->game_status->score();
    endGameCallback(result);
}

} // namespace game
