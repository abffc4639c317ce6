/*
 * Starts an endless tween of full turns, so each round ends at the angle where it began.
 */
#include "game/scenes/widgets/rotate_forever.h"

#include "engine/objects/object.h"
#include "framework/tweens/tween_manager.h"

namespace game {

void RotateForever::onStart() {
    object().findOrAdd<UTweenManager>().runAction(&object().findOrAdd<UTweenable>(),
                                                  RepeatForever(RotateBy(4, 360)));
}

} // namespace game
