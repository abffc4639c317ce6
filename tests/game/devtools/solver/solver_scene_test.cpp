#include "framework/storage/key_value.h"
#include "game/board_view/basic_animation.h"
#include "game/devtools/solver/console_input.h"
#include "game/devtools/solver/console_solver.h"
#include "game/devtools/solver/find_level.h"
#include "game/devtools/solver/solver_api.h"
#include "game/devtools/solver/tried_level.h"
#include "game/hub/choose_level_scene.h"
#include "game/level/main_level_info_extra.h"
#include "game/lives/life_manager.h"
#include "game/player/api.h"
#include "game/player/level_manager.h"
#include "game/player/player.h"
#include "game/scenes/scene_test.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/features/match3_config.h"

namespace game {
namespace {

class SolverSceneTest : public SceneTest {
public:
    SolverSceneTest() {
        KeyValue::setPrefix("tillowmere");
        Match3Config::init();
        Template::named("GlobalIconStorage").create();
        LifeManager::Instance().init();
    }
};

TEST_F(SolverSceneTest, ADesignersLevelIsWonOnTheScreenAndLeavesNoTrace) {
    std::string code = findLevel("12").level->levelInfo()->level_info.ToString();
    int lives = LifeManager::Instance().lifeQuantity();
    int wins = 0;
    TriedLevel::leadTo([&] { ++wins; });
    SolverApi::showSolver(code, LevelAssistanceType::None);
    arrive();
    ASSERT_TRUE(SolverApi::lastScene());
    SolverApi::lastScene()->game()->game_status->setMoves(200);
    for (int seconds = 0; seconds < 600 && wins == 0; ++seconds) {
        play(1);
    }
    EXPECT_EQ(wins, 1);
    EXPECT_TRUE(Api::Instance().currentPlayer().level.empty());
    EXPECT_EQ(LifeManager::Instance().lifeQuantity(), lives);
}

// It is the player's next one, where somebody would explain it.
TEST_F(SolverSceneTest, TheSolverNeedsNoLesson) {
    LevelScene::openSceneSync(
        {.level = std::make_shared<MainLevelInfoExtra>(LevelManager::Instance().getLevelById(1),
                                                       LevelAssistanceType::None),
         .customInput = &ConsoleSolver::getInteractiveInput(),
         .noTaskPopUp = true});
    arrive();
    const ShuffleMatch3Core& game = *SolverApi::lastScene()->game();
    int moves = game.game_status->moves();
    play(10);
    EXPECT_LT(game.game_status->moves(), moves - 1);
}

TEST_F(SolverSceneTest, ASavedBoardOpensAsItWas) {
    SolverApi::openLevelScene(findLevel("12"));
    arrive();
    play(3);
    std::string pieces = SolverApi::serializeTable();
    std::string saved = SolverApi::serializeLevel();
    Match3Config::init();
    auto game = ShuffleMatch3Core::createGame(
        *SolverApi::getLevelTask(saved, LevelAssistanceType::None).level);
    game->startGame();
    EXPECT_EQ(game->serializeTable(), pieces);
}

} // namespace
} // namespace game
