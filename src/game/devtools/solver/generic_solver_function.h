/*
 * Holds the fixed weights of the rating and the functions that add it up, without any state of its
 * own.
 */
#pragma once

#include "game/fwd.h"
#include "match3/board/core/solver_statistics.h"

namespace game {

// How much a simulated move is worth to the solver.
struct GenericSolverFunction {
    // Both are multiplied by an aim's hardness, this one once for a finished aim, the next for
    // each piece collected.
    static constexpr float AimsCompletedCoef = 0.5F;
    static constexpr float AimsCollectedCoef = 0.45F;
    static constexpr float CreateStripedFruit = 2;
    static constexpr float CreateBombFruit = 2.5F;
    static constexpr float CreateSuperFruit = 5;
    static constexpr float OtherFruitCreated = 1.5F;

    // Being static, it can be handed to SolverAlgorithm as a plain function pointer.
    static float getMoveScore(const SolverMoveStatistics& statistics);

    static float getScoreForAims(const SolverMoveStatistics& statistics);
    static float getCreatedFruitsScore(const SolverMoveStatistics& statistics);
    static float getLayersScore(const SolverMoveStatistics& statistics);
    static float getMoveDownScore(const SolverMoveStatistics& statistics);
    static float getTimersScore(const SolverMoveStatistics& statistics);
};

} // namespace game
