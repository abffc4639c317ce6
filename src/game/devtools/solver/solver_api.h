#pragma once

#include "game/devtools/solver/solver_level_result.h"
#include "game/fwd.h"
#include "match3/board/level/level_info.h"

#include <memory>
#include <string_view>
#include <vector>

namespace game {

using CallbackSolverList = Delegate<const std::vector<SolverLevelResult>&>;

// The entry points for level designers. `code` is a level's JSON text.
struct SolverApi {
    // Null, with the reason in the log, when the level can't be played.
    static std::shared_ptr<const ILevelInfoExtra> getLevelTask(std::string_view code,
                                                               LevelAssistanceType assistanceType);

    // A level that can't be played counts as lost.
    static SolverLevelResult solveLevel(std::string_view code, LevelAssistanceType assistanceType);
    // One run a frame, so that the screen stays alive.
    static void solverLevelMultiple(std::string_view code, LevelAssistanceType assistanceType,
                                    int times, CallbackSolverList callback);
};

} // namespace game
