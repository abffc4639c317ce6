/*
 * Creates a sprite over the starting object, moves it to the target while it changes its scale,
 * then calls back and removes it. Both objects in the parameters must exist, as they are
 * dereferenced.
 */
#include "game/boosters/booster_fly_animation.h"

#include "engine/drawing/camera.h"
#include "engine/objects/field_kinds.h"
#include "framework/tweens/tween_manager.h"
#include "game/assets/animation_utils.h"

#include <utility>

namespace game {

void BoosterFlyAnimation::describe(ComponentClass& c) {
    c.required("animationZone", &BoosterFlyAnimation::animationZone_);
    c.required("prefabTableSprite", &BoosterFlyAnimation::prefabTableSprite_);
}

void BoosterFlyAnimation::startFly(Params params) {
    constexpr int depth = 1000;
    auto [node, sprite] = AnimationUtils::createSpriteObjectOptimized(
        std::move(params.sprite), *animationZone_, prefabTableSprite_, depth);
    sprite->setWidth(params.startSize);
    sprite->setHeight(params.startSize);
    sprite->setFixedAspect(true);
    // Both ends are expressed in the animation zone, where the sprite lives. The target is taken
    // once, at the start.
    node->setPosition(placeOver(*params.flyFrom, *animationZone_));

    UTweenManager& tween = object().findOrAdd<UTweenManager>();
    // Two separate actions run side by side: the scale is reached after 0.8, the target after 1.
    // Only the movement carries the callback and the removal.
    tween.runAction(node, ScaleTo(0.8f, params.scale));
    tween.runAction(node, MoveTo(1, placeOver(*params.flyTo, *animationZone_))
                              ->then(CallFunc(std::move(params.onAnimationEnd)))
                              ->then(RemoveFromParent()));
}

} // namespace game
