#include "game/level/bonus_collection_level_info_extra.h"

#include "framework/texts/translation.h"
#include "game/level/level_pop_up.h"
#include "game/level/lose_level_pop_up.h"
#include "game/level/score_panel.h"
#include "game/path/bonus_collection_manager.h"
#include "game/path/bonus_collection_scene.h"
#include "game/scenes/widgets/girl_end_level.h"

#include <algorithm>
#include <utility>

namespace game {

namespace {

void endLevel(bool won, int score) {
    BonusCollectionManager::Instance().endBonusCollectionLevel(won, score);
    BonusCollectionScene::openScene({.openNextScene = true});
}

} // namespace

BonusCollectionLevelInfoExtra::BonusCollectionLevelInfoExtra(int bonusLevelId,
                                                             std::shared_ptr<LevelInfo> level)
    : LevelDescriptor(std::move(level),
                      "res/Levels/levelbackground/bonus-collection-background.png"),
      bonusLevelId_(
          bonusLevelId >= 1 && bonusLevelId <= PlayerBonusCollection::LEVELS ? bonusLevelId : 1) {}

std::string BonusCollectionLevelInfoExtra::getLevelPopUpTitle() const {
    return Translation::_("Level {count}", {{"count", std::to_string(bonusLevelId_)}}) + "/" +
           std::to_string(PlayerBonusCollection::LEVELS);
}

// The path has lives of its own, and takes one at the level's end.
std::optional<int> BonusCollectionLevelInfoExtra::getLivesAfterLoss() const {
    int left = std::max(BonusCollectionManager::Instance().getRemainingLives() - 1, 0);
    return isWorthWinning() ? std::optional(left) : std::nullopt;
}

bool BonusCollectionLevelInfoExtra::isWorthWinning() const {
    return BonusCollectionManager::Instance().isEventActive();
}

void BonusCollectionLevelInfoExtra::openNextSceneOnWin(LevelScene& /*scene*/, int score) const {
    endLevel(true, score);
}

void BonusCollectionLevelInfoExtra::openNextSceneOnQuit(LevelScene& /*scene*/) const {
    endLevel(false, 0);
}

void BonusCollectionLevelInfoExtra::openNextSceneOnLose(LevelScene& /*scene*/) const {
    endLevel(false, 0);
}

GirlEndLevel& BonusCollectionLevelInfoExtra::getWinLevelAnimation(ScorePanel& panel) const {
    return *panel.grandpaEndLevel;
}

void BonusCollectionLevelInfoExtra::initLevelPopUp(LevelPopUp& popUp) const {
    popUp.initBonusCollectionEvent();
}

void BonusCollectionLevelInfoExtra::initLoseLevelPopUp(LoseLevelPopUp& popUp) const {
    popUp.showBonusCollection();
}

bool BonusCollectionLevelInfoExtra::onCloseClick(LoseLevelPopUp& popUp, int earlierPresses) const {
    if (earlierPresses == 0) {
        popUp.showBonusCollectionRemainingLives();
    }
    return earlierPresses > 0;
}

} // namespace game
