#pragma once

#include "engine/frame/task.h"
#include "engine/objects/component.h"
#include "engine/sound/sound_clip.h"
#include "engine/values/claims.h"
#include "framework/signals/signals.h"
#include "game/scenes/fwd.h"

#include <memory>

namespace game {

class BlackOverlay;
class CandyButton;
class CandyLabel;
class CoinsFlyAnimation;
class CoinsQuantityAutoupdate;
class GirlEndLevel;
class GrowUpEventBar;
class StarFlyAnimation;
class StarsQuantityAutoupdate;

// What a won level has brought: its star and coins fly to their counters when the player goes on.
class WinModeEndLevelScene final : public Component {
public:
    static void describe(ComponentClass& c);

    // Shows it. The player's record has got the score and the star already.
    void init(int levelId, int score);
    SignalVoid signalAnimationEnd;

private:
    void showNest();
    void onGetClick();
    void flyStar();
    void flyCoins();
    Task<> countLanded(bool isLast);
    void addLanded(int coins);

    Ref<BlackOverlay> blackOverlay_;
    Ref<CandyLabel> title_;
    Ref<GirlEndLevel> girlEndLevel_;
    Ref<GrowUpEventBar> growUpEventBar_;
    Ref<Object> chick_; // makes room for who lives in the nest
    Ref<Label> labelScore_;
    Ref<UTweenable> scoreHolderNode_;
    Ref<CandyButton> getButton_;
    Ref<Panel> animationZone_;
    Ref<Widget> star_;
    Ref<Widget> starsGUISprite_;
    Ref<StarsQuantityAutoupdate> starsQuantity_;
    Ref<Widget> coinsGUISprite_;
    Ref<CoinsQuantityAutoupdate> coinsQuantity_;
    Ref<CoinsFlyAnimation> coinsFlyAnimation_;
    Ref<StarFlyAnimation> starFlyAnimation_;
    std::shared_ptr<const SoundClip> soundWinMode_;
    std::shared_ptr<const SoundClip> soundStar_;
    Claim unread_;
    int levelId_ = 0;
    int coinsInTheAir_ = 0;
    int coinsAtOnce_ = 0;
    bool isClicked_ = false;
};

} // namespace game
