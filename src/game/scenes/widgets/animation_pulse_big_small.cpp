/*
 * Pulses an object's scale between 1 and 1.05, in rounds of 1.8 seconds.
 */
#include "game/scenes/widgets/animation_pulse_big_small.h"

#include "engine/objects/object.h"
#include "framework/tweens/tween_manager.h"

namespace game {

void AnimationPulseBigSmall::runAnimation() {
    UTweenManager& tween = object().findOrAdd<UTweenManager>();
    Ref<UTweenable> node = &object().findOrAdd<UTweenable>();
    // Keeps a restart from laying a second pulse over the first, and leaves actions on other
    // fields running.
    tween.stopAllActionsByField(node, UTweenAction::Scale);
    bigSmallAction_ = ScaleTo(0.9f, 1.05f)->then(ScaleTo(0.9f, 1));
    tween.runAction(node, RepeatForever(bigSmallAction_));
}

void AnimationPulseBigSmall::stopPulsing() {
    if (bigSmallAction_) {
        // Only the repetition ends; the current round still runs out, which brings the scale back
        // to 1.
        getLastAction(bigSmallAction_)->_repeateForever = false;
    }
}

} // namespace game
