/*
 * Chooses the next move in two stages. First each different swap is tried out through the board's
 * solver and rated by fn, and those that force a loss are dropped. Then the worst are removed and
 * one of the top part is drawn at random, so equal boards can be played differently.
 */
#include "game/devtools/solver/solver_algorithm.h"

#include "framework/values/random.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <algorithm>
#include <cmath>

namespace game {

namespace {

bool isSameSwap(const GameMove& a, const GameMove& b) { return a.swipe == b.swipe && a.to == b.to; }

} // namespace

std::optional<GameMove> SolverAlgorithm::getNextMove(ShuffleMatch3Core& manager) const {
    GameMoves found = manager.findMoves.moves;
    // A single move leaves nothing to choose, so it is returned without being tried out.
    if (found.size() == 1) {
        return found.front();
    }
    // The search lists a swap once for each pair that it completes. Such a swap is tried out once,
    // but stays that much likelier.
    GameMoves moves;
    // Points into found, which must not grow or shrink during the loop.
    std::vector<const GameMove*> losing;
    for (GameMove& move : found) {
        auto isThis = [&](const auto& other) { return isSameSwap(*other, move); };
        auto known = std::find_if(moves.begin(), moves.end(),
                                  [&](const GameMove& other) { return isSameSwap(other, move); });
        if (known != moves.end()) {
            move.scoreFloat = known->scoreFloat;
        } else if (std::any_of(losing.begin(), losing.end(), isThis)) {
            continue;
        } else {
            SolverMoveStatistics achieved = manager.solver.getMoveStatistics(move);
            if (achieved.forceLose) {
                losing.push_back(&move);
                continue;
            }
            move.scoreFloat = fn(achieved);
        }
        moves.push_back(move);
    }
    if (moves.empty()) {
        return std::nullopt;
    }

    std::stable_sort(moves.begin(), moves.end(), [](const GameMove& a, const GameMove& b) {
        return a.scoreFloat < b.scoreFloat;
    });
    float worst = moves.front().scoreFloat;
    // All are equal here, and removing the worst would leave nothing.
    if (moves.back().scoreFloat == worst) {
        return URandom::getArrayRandomElement(moves);
    }
    std::erase_if(moves, [&](const GameMove& move) { return move.scoreFloat == worst; });
    int count = static_cast<int>(moves.size());
    // With quality 0.5, 8 remaining moves give the best 4, at indices 4 to 7. 3 moves give 1,
    // which is raised to 2; a single one stays 1.
    int best = static_cast<int>(std::floor((1 - solver_quality) * static_cast<float>(count)));
    if (best <= 1) {
        best = std::min(2, count);
    }
    return moves[static_cast<std::size_t>(count - best + globalRandom().below(best))];
}

} // namespace game
