#pragma once

#include "engine/values/vector.h"
#include "game/scenes/game_scene.h"
#include "match3/board/host/booster.h"

#include <memory>
#include <vector>

namespace game {

class BasicAnimation;
class BoosterPanel;
class BoosterPulse;
class TableTutorial_BoosterUsage;
class FullScreenBackground;
class LevelDescriptor;
class ScorePanel;
class SettingsPanel;
enum class LevelEndType;

// Plays one level, from its first move to its last. `LevelEnd` beside it leads on to what follows.
class LevelScene final : public GameScene {
public:
    static void describe(ComponentClass& c);

    struct Params {
        std::shared_ptr<const LevelDescriptor> level;
        std::vector<Booster> startingBoosters;
        // For tools: somebody else plays, without lessons and boosters, and play begins at once.
        Ref<UserInput> customInput;
        bool noTaskPopUp = false;
    };
    // Behind the loading screen. The life must have been taken already.
    static void openScene(Params params);
    // Without what `getPreloadLoadingTask` loads; the scene then loads it itself.
    static LoadingTaskPtr getLoadingTask(Params params);
    static LoadingTaskPtr getPreloadLoadingTask(const Params& params);
    // Without a loading screen: the second also opens the scene.
    static void loadSceneSync(const Params& params);
    static void openSceneSync(Params params);

    // Null until the scene is about to be seen.
    const std::shared_ptr<ShuffleMatch3Core>& game() const { return game_; }

    // For the level, which knows what follows it: to the end-of-level scene, once.
    void openEndLevel(LevelEndType endType, int score);

    // For tutorials. Calls are counted: what the player can press beside the board comes back when each
    // one has been taken back.
    void blockUI();
    void unblockUI();
    SignalBooster signalBoosterUsed; // one waits for its cell
    bool explainsBoosters = true;
    // Of the board and all beside it. They are smaller on screens that are too narrow for them.
    float scale() const { return scale_; }
    SignalVoid signalFitted; // after the window has changed: everything may have moved

private:
    LoadingTaskPtr getBeforeStartLoadingTask() override;
    void onStartBeforeVisible() override;
    void onStartFullyVisible() override;
    void onBeforeDestroy() override;

    void onDisable() override;
    void onUpdate() override;
    void fitScreen();
    void fitChangedScreen();
    void fitBeside();
    void placeBoard();
    void playMusic();
    void startPlay();
    void onBoardReady();
    Task<> correctAims();
    void onBoosterSelected(Booster booster);
    void onBoosterApplied(Booster booster);
    void hideBoosterTutorial();
    void onBoosterMissing(Booster booster);

    Params params_;
    std::shared_ptr<ShuffleMatch3Core> game_;
    Ref<BasicAnimation> board_;
    Ref<Widget> boardPlace_;
    Ref<Panel> beside_;
    Ref<ScorePanel> panel_;
    Ref<BoosterPanel> boosterPanel_;
    Ref<BoosterPulse> boosterPulse_;
    Ref<TableTutorial_BoosterUsage> boosterTutorial_;
    Ref<SettingsPanel> settings_;
    Ref<FullScreenBackground> background_;
    std::shared_ptr<const SoundClip> music_;
    std::shared_ptr<const SoundClip> soundStart_;
    float scale_ = 1;
    Vec2 fittedTo_; // the screen's size
    int endedMoves_ = 0;
};

} // namespace game
