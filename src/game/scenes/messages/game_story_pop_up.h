#pragma once

#include "framework/tweens/tween_manager.h"
#include "game/scenes/pop_up.h"

#include <vector>

namespace game {

// Tells a story in pictures: each fades in after the one before it, or at once when the player presses.
class GameStoryPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);
    static void create(GameScene& parent, Callback<GameStoryPopUp> callback = {});

private:
    void onStart() override;
    void onPress();
    void showNextIntro(float delay);
    void showIntro(float fadeSeconds);
    bool isAllShown() const { return shown_ == introParts_.size(); }

    std::vector<Ref<UTweenable>> introParts_;
    Ref<UTweenManager> tween_;
    Ref<GGButton> introButton_;
    Ref<UTweenable> skipButton_;
    std::size_t shown_ = 0;
};

} // namespace game
