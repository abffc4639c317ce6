#pragma once

#include "framework/signals/signals.h"
#include "framework/tweens/tween_manager.h"
#include "game/scenes/fwd.h"

namespace game {

// A cog that opens a small box: the switches for music and sound, and the way out of a level.
class SettingsPanel final : public Component {
public:
    static void describe(ComponentClass& c);

    void showOpenSettingPanel();
    void hideSettingsPanel();
    // While the level is busy. Each block needs its release.
    void blockPanel();
    void unBlockPanel();

    SignalVoid signalLeaveLevelClick;

private:
    void onStart() override;
    void stopMoving();

    Ref<UTweenManager> tween_;
    Ref<UTweenable> hiddenPart_;
    Ref<UTweenable> openButtonTweenable_; // the cog
    Ref<GGButton> openButton_;
    Ref<GGButton> closeButton_;
    Ref<GGButton> quitButton_;
    int blocked_ = 0;
    bool isOpen_ = false;
};

} // namespace game
