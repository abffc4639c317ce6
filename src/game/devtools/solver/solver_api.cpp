/*
 * Takes a level's JSON text or ready parameters and either opens a scene or plays without one. All
 * text goes through getLevelTask, whose null level stands for one that can't be played, and each
 * caller handles that null in its own way. The solver on the screen and the runs without one use
 * the same ConsoleInput. The serializing functions go the other way, from the active scene back to
 * text.
 */
#include "game/devtools/solver/solver_api.h"

#include "engine/values/log.h"
#include "framework/time/each_second.h"
#include "game/devtools/solver/console_input.h"
#include "game/devtools/solver/console_solver.h"
#include "game/devtools/solver/tried_level.h"
#include "game/hub/choose_level_scene.h"
#include "game/player/api.h"
#include "game/player/generated_score.h"
#include "game/player/player.h"
#include "game/scenes/loading_scene.h"
#include "match3/board/core/shuffle_match3_core.h"

namespace game {

namespace {

// The parameters are taken by value, since the coroutine goes on after its caller has returned.
// Without a level the callback still comes, with an empty list.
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

LevelScene::Params SolverApi::getLevelTask(std::string_view code,
                                           LevelAssistanceType assistanceType) {
    constexpr int levelId = 999;
    constexpr int collectionId = 1;
    LevelScene::Params task{.noTaskPopUp = true};
    auto level = std::make_shared<LevelInfo>(levelId, JSONObject(code), collectionId);
    // A problem leaves task.level null, which is what the callers test.
    if (level->problem().empty()) {
        task.level = std::make_shared<TriedLevel>(std::move(level), assistanceType);
    } else {
        logError("The level can't be played: " + level->problem());
    }
    return task;
}

void SolverApi::openLevel(std::string_view code, LevelAssistanceType assistanceType) {
    openLevelScene(getLevelTask(code, assistanceType));
}

void SolverApi::showSolver(std::string_view code, LevelAssistanceType assistanceType) {
    openSolverScene(getLevelTask(code, assistanceType));
}

// The scene gets a pointer to the one shared input, so a solveOnce during the game would reset it.
void SolverApi::openSolverScene(LevelScene::Params args) {
    args.customInput = &ConsoleSolver::getInteractiveInput();
    openLevelScene(std::move(args));
}

void SolverApi::openLevelScene(LevelScene::Params args) {
    if (args.level) {
        LevelScene::openSceneSync(std::move(args));
    }
}

// Null when there is no active scene or it is of another kind.
LevelScene* SolverApi::lastScene() { return dynamic_cast<LevelScene*>(GameScene::activeScene()); }

std::string SolverApi::serializeTable() {
    std::shared_ptr<ShuffleMatch3Core> game = lastScene() ? lastScene()->game() : nullptr;
    return game ? game->serializeTable() : "";
}

// Pieces that aren't empty also prove that there are a scene and a game, so both are used below
// without another test.
std::string SolverApi::serializeLevel() {
    std::string pieces = serializeTable();
    if (pieces.empty()) {
        return "";
    }
    JSONObject level(lastScene()->game()->level_info->level_info.ToString()); // not the game's own
    level.set("predefinedFruits", JSONArray(pieces));
    return level.ToString();
}

SolverLevelResult SolverApi::solveLevel(std::string_view code, LevelAssistanceType assistanceType) {
    std::shared_ptr<const ILevelInfoExtra> level = getLevelTask(code, assistanceType).level;
    if (!level) {
        // LostMoves is what makes isWon answer false; the 0 moves of a fresh result would count as
        // a win.
        SolverLevelResult lost;
        lost.moves = SolverLevelResult::LostMoves;
        return lost;
    }
    return ConsoleSolver(std::move(level)).solveOnce();
}

void SolverApi::solverLevelMultiple(std::string_view code, LevelAssistanceType assistanceType,
                                    int times, CallbackSolverList callback) {
    EachSecond::startCoroutine(
        solveTimes(getLevelTask(code, assistanceType).level, times, std::move(callback)));
}

// Only missing entries are filled: a player with 12 scores keeps them and gets 1000 for each level
// after that. A record that is long enough is left alone, and nothing is signalled.
void SolverApi::unlockAllCollections() {
    constexpr int score = 1000;
    Player& player = Api::Instance().playerBypassingActions();
    constexpr std::size_t all = GeneratedScore::LastLevel;
    if (player.level.size() < all) {
        player.level.resize(all, score);
        Api::Instance().signalPlayerUpdated.Invoke(player); // there are stars for each
    }
}

void SolverApi::openCollection() {
    LoadingScene::executeLoadingTaskInteractive(ChooseLevelScene::getLoadingTask());
}

} // namespace game
