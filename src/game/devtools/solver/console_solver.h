#pragma once

#include "game/devtools/solver/solver_level_result.h"
#include "game/fwd.h"

#include <memory>

namespace game {

class ConsoleInput;

// Plays a level without a screen, with 100 moves whatever the level allows, so that the result says
// how many are needed.
class ConsoleSolver {
public:
    static constexpr float SolverQuality = 0.5F;
    static constexpr int Moves = 100;

    explicit ConsoleSolver(std::shared_ptr<const ILevelInfoExtra> level);

    SolverLevelResult solveOnce();

    // The moves that the level itself allows.
    int levelMoves() const { return levelMoves_; }
    bool isWonWithinMoves(const SolverLevelResult& result) const {
        return result.isWon() && result.moves <= levelMoves_;
    }

    static ConsoleInput& getInput(); // one for all runs
    // The same, ready to play the next level that is opened on the screen.
    static ConsoleInput& getInteractiveInput();

private:
    std::shared_ptr<const ILevelInfoExtra> level;
    int levelMoves_;
};

} // namespace game
