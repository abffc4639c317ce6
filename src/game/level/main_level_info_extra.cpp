/*
 * Answers for a main map level what the level scenes ask of a descriptor: its title, the lives
 * left after a loss and where to go next. Winning, quitting and losing all lead to openEndLevel
 * and differ in the end type; a win alone passes its score on.
 */
#include "game/level/main_level_info_extra.h"

#include "framework/texts/translation.h"
#include "game/level/end_level_scene.h"
#include "game/level/level_scene.h"
#include "game/level/score_panel.h"
#include "game/lives/life_manager.h"
#include "game/scenes/widgets/girl_end_level.h"

namespace game {

// A null level isn't read here; it passes an empty background to the base, as does a level without
// one.
MainLevelInfoExtra::MainLevelInfoExtra(std::shared_ptr<LevelInfo> level,
                                       LevelAssistanceType assistance)
    : LevelDescriptor(level, level ? level->background.value_or("") : ""),
      assistanceType_(assistance) {}

std::string MainLevelInfoExtra::getLevelPopUpTitle() const {
    return Translation::_(isHard() ? "Hard Level {count}" : "Level {count}",
                          {{"count", std::to_string(getDisplayedLevelId())}});
}

// It was taken when the level began. The first one takes none.
std::optional<int> MainLevelInfoExtra::getLivesAfterLoss() const {
    // Nothing differs from 0, which means that the last life is gone.
    const LifeManager& lives = LifeManager::Instance();
    return lives.isLifeAtStake() ? std::optional(lives.lifeQuantity()) : std::nullopt;
}

void MainLevelInfoExtra::openNextSceneOnWin(LevelScene& scene, int score) const {
    scene.openEndLevel(LevelEndType::WinLevel, score);
}

void MainLevelInfoExtra::openNextSceneOnQuit(LevelScene& scene) const {
    scene.openEndLevel(LevelEndType::Quit, 0);
}

void MainLevelInfoExtra::openNextSceneOnLose(LevelScene& scene) const {
    scene.openEndLevel(LevelEndType::LoseLevel, 0);
}

GirlEndLevel& MainLevelInfoExtra::getWinLevelAnimation(ScorePanel& panel) const {
    return *panel.girlEndLevel;
}

} // namespace game
