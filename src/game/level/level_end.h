#pragma once

#include "engine/frame/task.h"
#include "engine/objects/component.h"
#include "engine/sound/sound_clip.h"
#include "game/fwd.h"
#include "game/level/life_lost_pop_up.h"

#include <memory>

namespace game {

class BasicAnimation;
class BoosterPanel;
class CandyButton;
class CoinsQuantityAutoupdate;
class LevelDescriptor;
class LevelScene;
class PiggyBank;
class ScorePanel;
class SettingsPanel;

// Leads a level from its last move to the next scene, whether it was won, lost or left.
class LevelEnd final : public Component {
public:
    static void describe(ComponentClass& c);

    // Before the board plays.
    void init(LevelScene& scene, std::shared_ptr<const LevelDescriptor> level,
              std::shared_ptr<ShuffleMatch3Core> game);

private:
    void onUpdate() override;
    void onDestroy() override;
    void onAimsCollected();
    void onPause();

    Task<> win();
    Task<> celebrate();
    int piggyCoins() const;
    void addBonusScore();
    void takeBonusAtOnce();
    void leaveWon();
    Task<> showSkipButton();
    void onSkipClick();

    Task<> lose(bool isBoardDead);
    Task<> quit();
    Task<> takeLeave(LifeLostPopUp::Mode mode);

    Ref<LevelScene> scene_;
    std::shared_ptr<const LevelDescriptor> level_;
    std::shared_ptr<ShuffleMatch3Core> game_;
    Ref<BasicAnimation> board_;
    Ref<ScorePanel> panel_;
    Ref<BoosterPanel> boosterPanel_;
    Ref<SettingsPanel> settings_;
    Ref<CoinsQuantityAutoupdate> coins_;
    Ref<CandyButton> skipButton_;
    Ref<PiggyBank> piggyBank_;
    std::shared_ptr<const SoundClip> soundWin_;
    std::shared_ptr<const SoundClip> soundLose_;
    bool isOver_ = false; // won, lost or left, unless the player buys more moves
    bool areColoursAdded_ = false;
    bool isSkipOffered_ = false;
    bool isSkipped_ = false;
    bool isWinCounted_ = false;
};

} // namespace game
