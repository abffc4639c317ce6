#pragma once

#include "game/devtools/solver/solver_level_result.h"
#include "game/level/level_descriptor.h"
#include "game/level/level_scene.h"

#include <string>
#include <string_view>
#include <vector>

namespace game {

using CallbackSolverList = Delegate<const std::vector<SolverLevelResult>&>;

// The entry points for level designers. `code` is a level's JSON text.
struct SolverApi {
    // Without a level, and with the reason in the log, when it can't be played.
    static LevelScene::Params getLevelTask(std::string_view code,
                                           LevelAssistanceType assistanceType);

    // On the screen, to be played by hand or by the solver. They do nothing with a level that can't be
    // played.
    static void openLevel(std::string_view code, LevelAssistanceType assistanceType);
    static void showSolver(std::string_view code, LevelAssistanceType assistanceType);
    static void openLevelScene(LevelScene::Params args);
    static void openSolverScene(LevelScene::Params args);
    // The level on the screen, whoever has opened it.
    static LevelScene* lastScene();
    // The pieces on its board, in the form in which a level places them; empty when there is no board.
    static std::string serializeTable();
    // The whole level, beginning with these pieces.
    static std::string serializeLevel();

    // A level that can't be played counts as lost.
    static SolverLevelResult solveLevel(std::string_view code, LevelAssistanceType assistanceType);
    // One run a frame, so that the screen stays alive.
    static void solverLevelMultiple(std::string_view code, LevelAssistanceType assistanceType,
                                    int times, CallbackSolverList callback);

    // Until the server's next answer brings the player's real record back.
    static void unlockAllCollections();
    static void openCollection(); // the hub
};

} // namespace game
