#pragma once

#include "game/farm/story/task_manager.h"
#include "game/scenes/fwd.h"
#include "game/scenes/pop_up.h"

namespace game {

class BackwardTimer;

// Offers to finish what is being built at once, for coins.
class SpeedUpPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);
    static void createPopUp(GameScene& parent, const TimerInfo& info);

private:
    void init(const TimerInfo& info);
    void onTimeIsUp();
    void onSpeedUpClick();

    TimerInfo info_;
    Ref<CandyButton> speedUpButton_;
    Ref<Label> taskLabel_;
    Ref<BackwardTimer> timerLabel_;
    Ref<SpriteWidget> taskHeroSprite_;
    bool isPaying_ = false;
};

} // namespace game
