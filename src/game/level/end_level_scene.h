#pragma once

#include "game/scenes/game_scene.h"
#include "match3/board/host/booster.h"

#include <memory>
#include <vector>

namespace game {

class BlackOverlay;
class FullScreenBackground;
class GirlEndLevel;
class LevelDescriptor;
class WinModeEndLevelScene;

enum class LevelEndType { WinLevel, Quit, LoseLevel };

// Follows a level: it hands over what a won one has brought, and offers a lost one again. From here the
// player goes on to the hub, or back to the level.
class EndLevelScene final : public GameScene {
public:
    static void describe(ComponentClass& c);

    struct Params {
        std::shared_ptr<const LevelDescriptor> level;
        LevelEndType endType = LevelEndType::WinLevel;
        int score = 0;
    };
    static LoadingTaskPtr getLoadingTask(Params params);

private:
    LoadingTaskPtr getBeforeStartLoadingTask() override;
    void onStartBeforeVisible() override;
    void onStartFullyVisible() override;

    Task<> recommendBooster();
    void openLevelResult();
    Task<> celebrate();
    Task<> openGift();
    Task<> openLevelPopUp();
    void openSameLevel(std::vector<Booster> boosters);
    void openNextLevelOnMap();

    Params params_;
    Ref<FullScreenBackground> background_;
    Ref<BlackOverlay> veil_;
    Ref<Object> harvest_;
    Ref<UTweenable> cheering_;
    std::vector<Ref<GirlEndLevel>> people_;
    Ref<WinModeEndLevelScene> winMode_;
    std::shared_ptr<const SoundClip> music_;
};

} // namespace game
