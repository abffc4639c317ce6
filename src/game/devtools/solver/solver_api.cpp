#include "game/devtools/solver/solver_api.h"

#include "engine/values/log.h"
#include "framework/time/each_second.h"
#include "game/devtools/solver/console_solver.h"
#include "game/level/main_level_info_extra.h"

namespace game {

namespace {

Task<> solveTimes(std::shared_ptr<const ILevelInfoExtra> level, int times,
                  CallbackSolverList callback) {
    std::vector<SolverLevelResult> results;
    while (level && static_cast<int>(results.size()) < times) {
        results.push_back(ConsoleSolver(level).solveOnce());
        co_await nextFrame();
    }
    callback(results);
}

} // namespace

std::shared_ptr<const ILevelInfoExtra> SolverApi::getLevelTask(std::string_view code,
                                                               LevelAssistanceType assistanceType) {
    constexpr int levelId = 999;
    constexpr int collectionId = 1;
    auto level = std::make_shared<LevelInfo>(levelId, JSONObject(code), collectionId);
    if (!level->problem().empty()) {
        logError("The level can't be played: " + level->problem());
        return nullptr;
    }
    return std::make_shared<MainLevelInfoExtra>(std::move(level), assistanceType);
}

SolverLevelResult SolverApi::solveLevel(std::string_view code, LevelAssistanceType assistanceType) {
    auto level = getLevelTask(code, assistanceType);
    if (!level) {
        SolverLevelResult lost;
        lost.moves = SolverLevelResult::LostMoves;
        return lost;
    }
    return ConsoleSolver(std::move(level)).solveOnce();
}

void SolverApi::solverLevelMultiple(std::string_view code, LevelAssistanceType assistanceType,
                                    int times, CallbackSolverList callback) {
    EachSecond::startCoroutine(
        solveTimes(getLevelTask(code, assistanceType), times, std::move(callback)));
}

} // namespace game
