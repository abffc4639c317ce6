#pragma once

#include "game/fwd.h"
#include "match3/board/core/game_move.h"

#include <functional>
#include <optional>

namespace game {

// Chooses moves as a middling player would: it tries every possible move out on a copy of the board,
// rates what each achieves, and takes a random one of the better ones.
class SolverAlgorithm {
public:
    using MoveScoreCalculator = std::function<float(const SolverMoveStatistics&)>;

    // Quality 0 picks among all moves but the worst, 1 only between the best two.
    SolverAlgorithm(MoveScoreCalculator fn, float solver_quality)
        : fn(std::move(fn)), solver_quality(solver_quality) {}

    // Nothing when there is no move, or when each would lose the level.
    std::optional<GameMove> getNextMove(ShuffleMatch3Core& manager) const;

private:
    MoveScoreCalculator fn;
    float solver_quality;
};

} // namespace game
