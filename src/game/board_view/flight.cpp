/*
 * Runs three tweens side by side on one sprite's node for the length of a flight: turning, scaling
 * and moving. Turn and growth share one take-off time, hold in between, and are undone by arrival.
 * The caller puts the sprite in place, since the start point gives nothing but the direction.
 */
#include "game/board_view/flight.h"

#include "framework/tweens/easing.h"
#include "framework/tweens/tween_manager.h"

#include <algorithm>
#include <cmath>

namespace game {

void startFlyAnimation(UTweenManager& tween, TableSprite& sprite, Vec2 from, Vec2 to, float seconds,
                       Arrival arrival) {
    Vec2 way = to - from;
    float angle = std::atan2(-way.x, way.y) * 57.29578f; // 0 is up, 90 to the left
    // The factor 0.95 keeps the pause above zero in short flights: 1 s splits into 0.2, 0.6 and
    // 0.2, while 0.3 s splits into 0.1425, 0.015 and 0.1425.
    float takeOff = std::min(seconds * 0.5f * 0.95f, 0.2f);
    float between = seconds - 2 * takeOff;

    tween.stopAllActions(sprite.node);
    tween.runAction(sprite.node, Ease(Easing::EaseIn(), RotateTo(takeOff, angle))
                                     ->then(DelayTime(between))
                                     ->then(Ease(Easing::EaseOut(), RotateTo(takeOff, 0))));
    tween.runAction(sprite.node, Ease(Easing::EaseIn(), ScaleTo(takeOff, 1.3f))
                                     ->then(DelayTime(between))
                                     ->then(Ease(Easing::EaseOut(), ScaleTo(takeOff, 1))));
    UTweenActionPtr move = MoveTo(seconds, to);
    if (arrival == Arrival::Disappears) {
        move->then(RemoveFromParent());
    }
    tween.runAction(sprite.node, move);
}

} // namespace game
