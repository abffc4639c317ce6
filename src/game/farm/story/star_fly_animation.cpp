/*
 * Sends stars along a curve, one after another, and lays a trail of sprites for each. fly starts
 * the coroutine launch, which calls launchStar for each star, and that starts layTrail as a second
 * coroutine beside the star's own tweens. Both coroutines take Params by value, because they go on
 * after the caller's reference may have ended. Listeners hear of each start and each landing
 * through the two signals.
 */
#include "game/farm/story/star_fly_animation.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite_widget.h"
#include "framework/tweens/tween_manager.h"
#include "game/assets/animation_utils.h"

namespace game {

namespace {

constexpr float pauseBetweenStars = 0.08f;

} // namespace

void StarFlyAnimation::describe(ComponentClass& c) {
    c.required("animationZone", &StarFlyAnimation::animationZone_);
    c.required("prefabTableSprite", &StarFlyAnimation::prefabTableSprite_);
    c.required("starSprite", &StarFlyAnimation::starSprite_);
    c.required("trailSprite", &StarFlyAnimation::trailSprite_);
}

void StarFlyAnimation::fly(const Params& params) { launch(params); }

Task<> StarFlyAnimation::launch(Params params) {
    for (int i = 0; i < params.starsCount; ++i) {
        // The first star waits too: three stars start after about 0.08, 0.16 and 0.24 seconds.
        co_await seconds(pauseBetweenStars);
        launchStar(params, i);
    }
}

void StarFlyAnimation::launchStar(const Params& params, int index) {
    layTrail(params);
    TableObject star = AnimationUtils::createSpriteObjectOptimized(
        starSprite_, animationZone_->object(), prefabTableSprite_, params.depth + 1);
    star.sprite->setWidth(params.startSize);
    star.sprite->setHeight(params.startSize);
    star.node->setPosition(params.startPos);

    auto& tween = object().findOrAdd<UTweenManager>();
    // The scale is relative to the width and height set above: from 100 to 50 it is 0.5. startSize
    // must not be 0.
    float scale = static_cast<float>(params.endSize) / static_cast<float>(params.startSize);
    tween.runAction(star.node, RotateBy(params.duration, 360));
    tween.runAction(star.node, ScaleTo(params.duration, scale));
    // All stars fly equally long, so the one started last also lands last: of three, indices 0 and
    // 1 report 0 and index 2 reports 100.
    int landed = index == params.starsCount - 1 ? 100 : 0;
    tween.runAction(star.node, MoveToBezier(params.duration, params.maxPos, params.endPos)
                                   ->then(CallFunc([this, landed] {
                                       signalOnPartOfStarsFinishedFlying.Invoke(landed);
                                   }))
                                   ->then(RemoveFromParent()));
    signalOnStarStartFlying.Invoke(index);
}

Task<> StarFlyAnimation::layTrail(Params params) {
    auto& tween = object().findOrAdd<UTweenManager>();
    QuadraticBezierCurve way(params.maxPos);
    auto pieces = static_cast<float>(params.trail.pieces);
    // The trail begins half a star's height away from the star's centre, 50 for a size of 100, but
    // ends at the same point.
    Vec2 tail = params.startPos - Vec2{0, static_cast<float>(params.startSize) / 2};
    int size = static_cast<int>(params.trail.pieceSize * static_cast<float>(params.startSize));
    // Both ends get a piece, so 4 pieces give five sprites, at t = 0, 0.25, 0.5, 0.75 and 1. The
    // pace comes from the pause alone and not from the star's duration: with a pause of 0.1 the
    // last one appears after about 0.5 seconds.
    for (int i = 0; i <= params.trail.pieces; ++i) {
        co_await seconds(params.trail.pause);
        float t = static_cast<float>(i) / pieces;
        TableObject piece = AnimationUtils::createSpriteObjectOptimized(
            trailSprite_, animationZone_->object(), prefabTableSprite_, params.depth);
        piece.sprite->setWidth(size);
        piece.sprite->setHeight(size);
        piece.sprite->getSpriteRenderer()->setColour(params.trail.colour);
        piece.node->setPosition(way.getNextPoint(tail, params.endPos, t));
        constexpr float nearTheAim = 0.7f; // which they mustn't cover
        UTweenActionPtr fading = FadeToWidget(0.5f, 0);
        fading->then(RemoveFromParent());
        // Up to 0.7 of the way a piece first grows to 2.5 times its size, after that it only
        // fades. Of 10 pieces, numbers 8 to 10 stay small.
        tween.runAction(piece.node, t > nearTheAim ? fading : ScaleTo(0.5f, 2.5f)->then(fading));
    }
}

} // namespace game
