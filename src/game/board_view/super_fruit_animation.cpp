/*
 * Turns the records of a rainbow's detonation into clips, sounds and tweens. The handlers don't
 * call one another; they meet in the sprites, which they look up by the record's textureId, and in
 * the tweens that run on them. Three of them therefore stop a sprite's Scale tweens before they
 * start their own. The ray and the radiance need no sprite and just play clips at places taken
 * from the record.
 */
#include "engine/animation/clip_view.h"
#include "framework/device/sound_manager.h"
#include "framework/tweens/easing.h"
#include "game/board_view/basic_animation.h"
#include "game/board_view/default_fruit_detonation_animation.h"
#include "game/board_view/fruit_sprites.h"
#include "match3/board/pieces/default_super_fruit.h"
#include "match3/board/pieces/detonate_info.h"

#include <cmath>

// The rainbow piece winds itself up, sends a ray to each piece of a colour, and bursts. A piece that
// a ray has reached shines, pulses and is gone; or it becomes a special one, which waits for its own
// turn to go off.

namespace game {

using ZOrder = BasicAnimation::ZOrder;

void DefaultFruitDetonationAnimation::detonateSuperCenter(const StateChange& record) {
    constexpr float burstTime = 0.8f;
    // Released first, yet found and animated afterwards: a release doesn't destroy the sprite,
    // which stays until RemoveFromParent ends the tween below.
    parent->pieces.releaseTableSprite(record.textureId);
    TableSprite* sprite = parent->pieces.getTableSprite(record.textureId);
    if (!sprite) {
        return;
    }
    Vec2 position = parent->pointToPoint(record.point);
    TableSprite* glow =
        parent->createForTable(std::make_shared<FeatureSprite>(fruitSprites.superfruitRayCreate),
                               ZOrder::FruitLayerBelow, DrawZone::FruitZone);
    glow->node->setPosition(position);
    glow->getClipRenderer()->playOnce([this, glow] {
        glow->getClipRenderer()->setClip(fruitSprites.superfruitLoop);
        glow->getClipRenderer()->playLooped();
    });

    parent->darkenGround(record.durationTime());
    sprite->setDepth(ZOrder::EffectsLayer);
    tween->stopAllActionsByField(sprite->node, UTweenAction::Position);
    tween->stopAllActionsByField(sprite->node, UTweenAction::Scale);
    SoundManager::playEffect(fruitSprites.Sound_DetonateSpecial_Appear);
    SoundManager::playEffect(fruitSprites.Sound_DetonateSpecial_Explode);

    // The glow is held by a Ref and tested, since it may be gone by the time the turning ends.
    auto burst = [this, position, glow = Ref(glow)] {
        if (glow) {
            glow->object().destroy();
        }
        SoundManager::playEffect(fruitSprites.Sound_DetonateSpecial_Explode);
        parent->playClip(fruitSprites.superfruitDisappear, position, {.cells = 1.5f});
        parent->shake(9);
    };
    // The parts add up to the record's duration. At 2 s the sprite makes three full turns in 1.2
    // s, bursts, swells for 0.4 s and shrinks for 0.4 s. The record must last longer than
    // burstTime, or no time is left to turn.
    tween->runAction(sprite->node,
                     Ease(Easing::EaseOut(), RotateBy(record.durationTime() - burstTime, -1080))
                         ->then(CallFunc(burst))
                         ->then(ScaleTo(burstTime / 2, 1.1f))
                         ->then(ScaleTo(burstTime / 2, 0))
                         ->then(RemoveFromParent()));
}

void DefaultFruitDetonationAnimation::detonateFromSuperRay(const StateChange& record) {
    auto* info = record.argumentAs<SuperFruitDetonationInfo>();
    if (!info || !info->superFruitPoint) {
        return;
    }
    Vec2 from = parent->pointToPoint(*info->superFruitPoint);
    Vec2 way = parent->pointToPoint(record.point) - from;
    float scale = Default_SuperFruit::getSuperRayScale(*info->superFruitPoint, record.point);
    // The clip is stretched along y and turned from pointing up: a target straight above gives 0
    // degrees, one to the right -90. Speed is the inverse of the stretch, so a ray of scale 2
    // takes twice as long and its tip advances at the same pace.
    parent->playClip(fruitSprites.superfruitRayDetonation, from,
                     {.depth = ZOrder::BelowEffectsLayer,
                      .rotation = std::atan2(-way.x, way.y) * 57.29578f,
                      .stretch = {1, scale},
                      .speed = 1 / scale});
    SoundManager::playEffectOnce(fruitSprites.Sound_DetonateSpecial_Ray, 150);
}

void DefaultFruitDetonationAnimation::detonateFromSuperRadiance(const StateChange& record) {
    parent->playClip(fruitSprites.superfruitDetonateNormalFruitFrontStart,
                     parent->pointToPoint(record.point));
}

void DefaultFruitDetonationAnimation::detonateFromSuperPulse(const StateChange& record) {
    TableSprite* sprite = parent->pieces.getTableSprite(record.textureId);
    if (!sprite || parent->pieces.isReleased(record.textureId)) {
        return; // the ray of another rainbow came first: to pulse would stop it from vanishing
    }
    parent->playClip(fruitSprites.superfruitDetonateNormalFruitUnder,
                     parent->pointToPoint(record.point),
                     {.depth = ZOrder::FruitLayerBelow, .times = 3});
    tween->stopAllActionsByField(sprite->node, UTweenAction::Scale);
    auto step = [](float scale) { return Ease(Easing::EaseOut(), ScaleTo(0.2f, scale)); };
    // Four steps of 0.2 s end at scale 1, so a piece that stays on the board keeps its normal
    // size.
    tween->runAction(sprite->node, step(1.1f)->then(step(1))->then(step(1.2f))->then(step(1)));
}

void DefaultFruitDetonationAnimation::detonateFromSuperDisappear(const StateChange& record) {
    TableSprite* sprite = parent->pieces.getTableSprite(record.textureId);
    if (!sprite) {
        return;
    }
    // The argument is optional here: without it the sound is left out, but the piece still goes.
    if (auto* info = record.argumentAs<Default_DetonateInfo>()) {
        playNormalFruitDetonateSound(*info, *sprite);
    }
    Vec2 position = parent->pointToPoint(record.point);
    parent->playClip(fruitSprites.superfruitDetonateNormalFruitEndFront, position);
    playNormalFruitDetonateAnimation(*sprite, position);
    parent->playClip(fruitSprites.superfruitDetonateNormalFruitEndBack, position,
                     {.depth = ZOrder::FruitLayerBelow});
    // A pulse that is still running would compete for the scale. EaseInBack starts backwards, so
    // the piece swells a little before it shrinks to 0.
    tween->stopAllActionsByField(sprite->node, UTweenAction::Scale);
    tween->runAction(sprite->node,
                     Ease(Easing::EaseInBack(), ScaleTo(0.375f, 0))->then(RemoveFromParent()));
}

// Without a replacement the piece keeps its sprite and is just highlighted. Otherwise the old
// sprite fades out while the new one appears at the same point and takes the highlight. A missing
// old sprite doesn't keep the new one from being made.
void DefaultFruitDetonationAnimation::detonateSuperReplace(const StateChange& record) {
    auto* info = record.argumentAs<Default_DetonateInfo>();
    TableSprite* sprite = parent->pieces.getTableSprite(record.textureId);
    if (!info || !info->replacementFruit) {
        higlightFruit(sprite);
        return;
    }
    parent->pieces.releaseTableSprite(record.textureId);
    if (sprite) {
        parent->fadeOut(*sprite);
    }
    const Shared<Fruit>& next = info->replacementFruit;
    if (TableSprite* special = parent->createFruit(next, record.point, DrawZone::Default)) {
        showFruit(*next, *special, record.point);
        higlightFruit(special);
    }
}

} // namespace game
