#include "game/devtools/player/board_moves.h"

#include "engine/objects/object.h"
#include "engine/ui/ui_tree.h"
#include "game/board_view/basic_animation.h"
#include "game/board_view/mouse_input.h"
#include "game/devtools/solver/generic_solver_function.h"
#include "game/devtools/solver/solver_algorithm.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <fmt/format.h>

namespace game {

std::optional<FingerMove> nextBoardMove(bool wantsToLose) {
    auto* fingers = Object::findAnywhere<MouseInput>();
    auto* board = Object::findAnywhere<BasicAnimation>();
    std::shared_ptr<ShuffleMatch3Core> game = fingers ? fingers->game() : nullptr;
    if (!board || !game || !fingers->isTrackingTouch()) {
        return std::nullopt;
    }
    std::optional<GameMove> move;
    if (const auto& allowed = fingers->only_swipe_points; allowed && !allowed->empty()) {
        move.emplace();
        move->swipe = allowed->front();
        move->to = allowed->back();
    } else {
        auto score = [sign = wantsToLose ? -1.0f : 1.0f](const SolverMoveStatistics& result) {
            return sign * GenericSolverFunction::getMoveScore(result);
        };
        move = SolverAlgorithm(score, 0.8f).getNextMove(*game);
        if (!move && !game->findMoves.moves.empty()) {
            move = game->findMoves.moves.front(); // all lose the level
        }
    }
    if (!move) {
        return std::nullopt;
    }
    auto pixel = [&](Point cell) {
        Vec2 place{static_cast<float>(cell.x), static_cast<float>(cell.y)};
        return pixelOf(board->fruitZone->object(), board->tablePointToRealWorldSpace(place));
    };
    Vec2 from = pixel(move->swipe);
    if (touchedObject(from) != &fingers->object()) {
        return std::nullopt;
    }
    if (game->boosters.hasNextBooster) { // it waits for a cell, not for a move
        return FingerMove::tap(fmt::format("taps {}", move->swipe.ToString()), from);
    }
    return FingerMove{fmt::format("swipes {} to {}", move->swipe.ToString(), move->to.ToString()),
                      from,
                      {pixel(move->to)}};
}

} // namespace game
