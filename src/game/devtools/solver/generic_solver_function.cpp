/*
 * Rates a tried move by adding up five independent parts: aims, created pieces, layers, pieces
 * that have to move down, and timers. Each part walks one list of the statistics and multiplies
 * amounts by weights, so an empty list adds 0. The weights for aims, layers and moving down come
 * with the board's own data, the others are constants here. Only the order of the sums and their
 * equality matter to SolverAlgorithm.
 */
#include "game/devtools/solver/generic_solver_function.h"

#include "match3/board/model/layer.h"
#include "match3/board/pieces/standart_ids.h"
#include "match3/features/move_down.h"

#include <array>

namespace game {

namespace {

// By how many moves a timer piece still has. At 0 it has exploded, and the move isn't rated at all.
constexpr std::array timersPenalty{0.F,   -10.F, -8.F,   -5.F, -3.F, -1.F,
                                   -0.5F, -0.1F, -0.05F, 0.F,  0.F};

// Any type but the three named ones gets the common weight of 1.5.
float weightOf(int fruitType) {
    if (fruitType == StandartFruitType::Bomb) {
        return GenericSolverFunction::CreateBombFruit;
    }
    if (fruitType == StandartFruitType::Line) {
        return GenericSolverFunction::CreateStripedFruit;
    }
    if (fruitType == StandartFruitType::Super) {
        return GenericSolverFunction::CreateSuperFruit;
    }
    return GenericSolverFunction::OtherFruitCreated;
}

} // namespace

float GenericSolverFunction::getMoveScore(const SolverMoveStatistics& statistics) {
    return getScoreForAims(statistics) + getCreatedFruitsScore(statistics) +
           getLayersScore(statistics) + getMoveDownScore(statistics) + getTimersScore(statistics);
}

// An aim that the move finishes counts on top of the pieces collected for it. With hardness 2,
// three pieces collected and the aim finished, that is 0.5 * 2 + 0.45 * 2 * 3 = 3.7.
float GenericSolverFunction::getScoreForAims(const SolverMoveStatistics& statistics) {
    float completed = 0;
    for (const auto& aim : statistics.finishedOrders) {
        completed += aim->aimInfo->hardness;
    }
    float collected = 0;
    for (const AimStats& stats : statistics.aimStats) {
        collected += stats.aim->aimInfo->hardness * static_cast<float>(stats.collectedByMove);
    }
    return AimsCompletedCoef * completed + AimsCollectedCoef * collected;
}

// One Line and two Bombs give 2 + 2 * 2.5 = 7.
float GenericSolverFunction::getCreatedFruitsScore(const SolverMoveStatistics& statistics) {
    float score = 0;
    for (const auto& [type, count] : statistics.fruitCreated) {
        score += weightOf(type) * static_cast<float>(count);
    }
    return score;
}

float GenericSolverFunction::getLayersScore(const SolverMoveStatistics& statistics) {
    float score = 0;
    for (const auto& [id, layer] : statistics.layersStats) {
        score += layer.layerInfo->solverScoreRemove * static_cast<float>(layer.removed) +
                 layer.layerInfo->solverScoreCreate * static_cast<float>(layer.added);
    }
    return score;
}

// The penalties are added, not subtracted, so it is their own sign that makes a move worse.
float GenericSolverFunction::getMoveDownScore(const SolverMoveStatistics& statistics) {
    float score = 0;
    for (const auto& [name, stats] : statistics.moveDownStats) {
        score += stats.info->BLOCKED_PENALTY * stats.averageBlocked +
                 stats.info->HEIGHT_PENALTY * stats.averageHeight +
                 stats.info->NOT_MOVED_PENALTY * stats.averageNotMovable;
    }
    return score;
}

// Timers with 1 and 4 moves left give -10 - 3 = -13. From 9 on a timer costs nothing, and from 11
// on it is past the table's end. Only that end is checked, so no number may be negative.
float GenericSolverFunction::getTimersScore(const SolverMoveStatistics& statistics) {
    float score = 0;
    for (int remaining : statistics.timersRemaining) {
        if (remaining < static_cast<int>(timersPenalty.size())) {
            score += timersPenalty[static_cast<std::size_t>(remaining)];
        }
    }
    return score;
}

} // namespace game
