#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

namespace game {

// Points at something, and swings towards it.
class TutorialArrow final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<UTweenManager> tween;
    Ref<UTweenable> rotate;
    Ref<UTweenable> move; // below it, with the picture
    bool disableAnimation = false;
    float angle = 0;
    float animateAmplitude = 0.1f; // of the picture's width

    // From where it points: see TutorialArrowConfig.
    void setAngle(float degrees);
    void fitSize(); // the picture, to its widget

private:
    void onStart() override;
};

} // namespace game
