/*
 * Sends a win, a loss and a quit alike to one callback shared by all tried levels, which opens the
 * hub until leadTo replaces it.
 */
#include "game/devtools/solver/tried_level.h"

#include "engine/values/process_value.h"
#include "game/devtools/solver/solver_api.h"

namespace game {

namespace {
ProcessValue<CallbackVoid> next{[] { return CallbackVoid(&SolverApi::openCollection); }};
} // namespace

// Needs game:: because the parameter hides the variable.
void TriedLevel::leadTo(CallbackVoid next) { *game::next = std::move(next); }

void TriedLevel::openNextSceneOnWin(LevelScene& /*scene*/, int /*score*/) const { (*next)(); }
void TriedLevel::openNextSceneOnQuit(LevelScene& /*scene*/) const { (*next)(); }
void TriedLevel::openNextSceneOnLose(LevelScene& /*scene*/) const { (*next)(); }

} // namespace game
