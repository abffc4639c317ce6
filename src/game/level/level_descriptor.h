#pragma once

#include "framework/loading/loading_task.h"
#include "game/assets/fwd.h"
#include "match3/board/level/level_info.h"

#include <memory>
#include <optional>
#include <string>

namespace game {

class GirlEndLevel;
class LevelPopUp;
class LevelScene;
class LoseLevelPopUp;
class ScorePanel;

// A level as the screens around it see it: how it is called, what lies behind it, and where it leads.
// The same object goes with it from the pop-up that offers it to the scene that follows it, so none of
// them asks what kind of level it holds.
class LevelDescriptor : public ILevelInfoExtra {
public:
    LevelDescriptor(std::shared_ptr<LevelInfo> level, std::string background);

    std::shared_ptr<LevelInfo> levelInfo() const override { return levelInfo_; }
    virtual std::string getLevelPopUpTitle() const = 0;
    bool isHard() const;

    // The picture behind the board, once it has been loaded. It is large, and goes with the last scene of
    // the level.
    LoadingTaskPtr getGroundLoadingTask() const;
    void loadGroundSync() const;
    std::shared_ptr<const Sprite> getLevelBackground() const;

    // How many lives the player has when the level is lost or left. Nothing when it costs none.
    virtual std::optional<int> getLivesAfterLoss() const = 0;
    // Whether winning it still brings something. For a level that doesn't, nobody is offered more moves.
    virtual bool isWorthWinning() const { return true; }

    // They leave the level.
    virtual void openNextSceneOnWin(LevelScene& scene, int score) const = 0;
    virtual void openNextSceneOnQuit(LevelScene& scene) const = 0;
    virtual void openNextSceneOnLose(LevelScene& scene) const = 0;

    // Who fills the jar when the level is won.
    virtual GirlEndLevel& getWinLevelAnimation(ScorePanel& panel) const = 0;
    // What its pop-ups show besides, at the end of their start.
    virtual void initLevelPopUp(LevelPopUp& /*popUp*/) const {}
    virtual void initLoseLevelPopUp(LoseLevelPopUp& /*popUp*/) const {}
    // Whether a lost level may be given up at this press, of which there have been some before.
    virtual bool onCloseClick(LoseLevelPopUp& /*popUp*/, int /*earlierPresses*/) const {
        return true;
    }

private:
    std::shared_ptr<LevelInfo> levelInfo_;
    std::string background_;
    std::shared_ptr<ResourceHolder> resourceHolder_;
};

} // namespace game
