/*
 * Declares the descriptor of main map levels, which adds an assistance type to the base and
 * overrides its title, its lives after a loss, its ways to the next scene and its win animation.
 */
#pragma once

#include "game/level/level_descriptor.h"

namespace game {

// A numbered level of the main map.
class MainLevelInfoExtra : public LevelDescriptor {
public:
    MainLevelInfoExtra(std::shared_ptr<LevelInfo> level, LevelAssistanceType assistance);

    LevelAssistanceType assistanceType() const override { return assistanceType_; }
    std::string getLevelPopUpTitle() const override;
    std::optional<int> getLivesAfterLoss() const override;
    void openNextSceneOnWin(LevelScene& scene, int score) const override;
    void openNextSceneOnQuit(LevelScene& scene) const override;
    void openNextSceneOnLose(LevelScene& scene) const override;
    GirlEndLevel& getWinLevelAnimation(ScorePanel& panel) const override;

private:
    // Set by the constructor and handed out unchanged.
    LevelAssistanceType assistanceType_;
};

} // namespace game
