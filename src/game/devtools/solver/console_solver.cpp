/*
 * Runs one whole game by wiring a board, a ConsoleAnimation and the shared ConsoleInput together.
 * The input and the view are components of EachSecond's object and are found again on each run, so
 * the input has to be reset before every game. The moves are reported through the callback given
 * to resetInput, the score is read from the view afterwards.
 */
#include "game/devtools/solver/console_solver.h"

#include "engine/objects/object.h"
#include "engine/values/log.h"
#include "framework/time/each_second.h"
#include "game/devtools/solver/console_input.h"
#include "game/devtools/solver/generic_solver_function.h"
#include "game/devtools/solver/solver_algorithm.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <optional>

namespace game {

namespace {

std::shared_ptr<const SolverAlgorithm> makeSolver() {
    return std::make_shared<const SolverAlgorithm>(&GenericSolverFunction::getMoveScore,
                                                   ConsoleSolver::SolverQuality);
}

} // namespace

// The moves are read through this->level because the parameter of that name has already been moved
// from. That needs level to be declared before levelMoves_.
ConsoleSolver::ConsoleSolver(std::shared_ptr<const ILevelInfoExtra> level)
    : level(std::move(level)), levelMoves_(this->level->levelInfo()->moves) {}

ConsoleInput& ConsoleSolver::getInput() {
    return EachSecond::Instance().object().findOrAdd<ConsoleInput>();
}

ConsoleInput& ConsoleSolver::getInteractiveInput() {
    ConsoleInput& input = getInput();
    input.resetInput(makeSolver(), true, [](const SolverLevelResult&) {});
    return input;
}

SolverLevelResult ConsoleSolver::solveOnce() {
    std::shared_ptr<ShuffleMatch3Core> game = ShuffleMatch3Core::createGame(*level);
    game->game_status->setMoves(Moves);
    auto& view = EachSecond::Instance().object().findOrAdd<ConsoleAnimation>();
    view.collectScore();
    game->gameRunner.setAnimation(&view);

    SolverLevelResult result;
    ConsoleInput& input = getInput();
    // The callback writes into a local variable, so the game has to end before this function
    // returns.
    input.resetInput(makeSolver(), false, [&](const SolverLevelResult& end) { result = end; });
    game->algorithm->setUserInput(&input);
    game->startGame();
    game->gameRunner.startGame();
    input.startCalculations();
    // Set after the game, since the callback replaces the whole result, score included.
    result.score = view.score;
    logWarning(result.toJSON().ToString());
    return result;
}

} // namespace game
