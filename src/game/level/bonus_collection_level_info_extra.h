#pragma once

#include "game/level/level_descriptor.h"

namespace game {

// One of the event's eight levels, which is played on the board of another one. It neither counts as a
// result nor costs a life: the event has lives of its own, and goes on where it ends.
class BonusCollectionLevelInfoExtra : public LevelDescriptor {
public:
    // Numbers that the event doesn't have mean its first level.
    BonusCollectionLevelInfoExtra(int bonusLevelId, std::shared_ptr<LevelInfo> level);

    bool isMainLevel() const override { return false; }
    bool canBeHard() const override { return false; }
    int getDisplayedLevelId() const override { return bonusLevelId_; }
    std::string getLevelPopUpTitle() const override; // "Level 3/8"
    std::optional<int> getLivesAfterLoss() const override;
    bool isWorthWinning() const override; // until the event is over
    void openNextSceneOnWin(LevelScene& scene, int score) const override;
    void openNextSceneOnQuit(LevelScene& scene) const override;
    void openNextSceneOnLose(LevelScene& scene) const override;
    GirlEndLevel& getWinLevelAnimation(ScorePanel& panel) const override;
    void initLevelPopUp(LevelPopUp& popUp) const override;
    void initLoseLevelPopUp(LoseLevelPopUp& popUp) const override;
    // The first press only shows which of the event's lives are left.
    bool onCloseClick(LoseLevelPopUp& popUp, int earlierPresses) const override;

private:
    int bonusLevelId_;
};

} // namespace game
