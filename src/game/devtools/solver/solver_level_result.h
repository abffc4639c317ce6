#pragma once

#include "engine/values/delegate.h"
#include "framework/json/json_object.h"
#include "game/fwd.h"

namespace game {

// The outcome of one level played by the solver.
struct SolverLevelResult : JSONSupport {
    static constexpr int LostMoves = 200;

    int moves = 0; // up to and with the winning one, or LostMoves
    int score = 0;

    bool isWon() const { return moves != LostMoves; }

    JSONObject toJSON() const override {
        JSONObject json;
        json.set("moves", moves);
        json.set("score", score);
        return json;
    }
};

using CallbackSolver = Delegate<const SolverLevelResult&>;

} // namespace game
