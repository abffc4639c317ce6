/*
 * Starts an endless tween from where the object lies at start: two hops of 0.32 seconds, each 36
 * units high, then 0.7 seconds of rest.
 */
#include "game/scenes/widgets/hop_forever.h"

#include "engine/objects/object.h"
#include "framework/tweens/easing.h"
#include "framework/tweens/tween_manager.h"

namespace game {

void HopForever::onStart() {
    Vec2 ground = object().localPosition().xy();
    Vec2 top = ground + Vec2{0, 36};
    // Both targets are fixed places, so each hop lands on the same ground and no error adds up.
    auto hop = [&] {
        return Ease(Easing::EaseOut(), MoveTo(0.16f, top))
            ->then(Ease(Easing::EaseIn(), MoveTo(0.16f, ground)));
    };
    object().findOrAdd<UTweenManager>().runAction(
        &object().findOrAdd<UTweenable>(),
        RepeatForever(hop()->then(hop())->then(DelayTime(0.7f))));
}

} // namespace game
