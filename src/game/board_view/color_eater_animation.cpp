/*
 * Shows a creature that lives in a layer of the board by changing the clip on that layer's own
 * renderer whenever the router delivers a record of its kind. Idling and dizziness loop until
 * another clip is set, while eating falls back to idling by itself. A jump doesn't touch the
 * layer: a temporary sprite flies above the board from cell to cell and then removes itself.
 */
#include "game/board_view/color_eater_animation.h"

#include "engine/animation/clip_view.h"
#include "framework/device/sound_manager.h"
#include "framework/tweens/easing.h"
#include "game/board_view/basic_animation.h"
#include "match3/board/timeline/state_id.h"
#include "match3/features/base/layers_algorithm_extension.h"

#include <fmt/format.h>

namespace game {

ColorEater_BasicAnimation::ColorEater_BasicAnimation(const ColorEaterFeature& kind)
    : Layers_BasicAnimationExtension(kind.config), kind(kind) {}

void ColorEater_BasicAnimation::registerStateListeners(StateRouter& router) {
    // The base class still needs its own records for the layers, so its listeners are kept and
    // these four are added.
    Layers_BasicAnimationExtension::registerStateListeners(router);
    using This = ColorEater_BasicAnimation;
    const std::pair<int, void (This::*)(const StateChange&)> shows[] = {
        {kind._idle_state, &This::performIdling},
        {kind._eat_state, &This::performEating},
        {kind._jump_state, &This::performJumping},
        {kind._dizzy_state, &This::performDizzining},
    };
    for (const auto& [state, show] : shows) {
        router.registerNewStateListener(config.StateZone, StateId::tagOf(state),
                                        bind(std::ref(*this), show));
    }
}

SkeletalClip ColorEater_BasicAnimation::clip(std::string_view movement) const {
    // The feature's name and the movement are joined by a colon: a feature called "eater" would
    // look for "eater:idle".
    return findClip(fmt::format("{}:{}", config.featureName, movement));
}

ClipWidget* ColorEater_BasicAnimation::creatureAt(Point p) const {
    // Null if the point has no such layer, the layer has no texture, or the texture shows no clip;
    // the callers then leave the record without effect.
    LayerTexture* layer = findLayer(p);
    return layer && layer->texture ? layer->texture->getClipRenderer() : nullptr;
}

void ColorEater_BasicAnimation::performIdling(const StateChange& change) {
    if (ClipWidget* creature = creatureAt(change.point)) {
        creature->setClip(clip("idle"));
        creature->playLooped();
    }
}

void ColorEater_BasicAnimation::performEating(const StateChange& change) {
    ClipWidget* creature = creatureAt(change.point);
    if (!creature) {
        return;
    }
    creature->setClip(clip("eat"));
    creature->playOnce([this, creature] {
        creature->setClip(clip("idle"));
        creature->playLooped();
    });
    SoundManager::playEffectOnce(soundEat, 100);
}

void ColorEater_BasicAnimation::performDizzining(const StateChange& change) {
    if (ClipWidget* creature = creatureAt(change.point)) {
        creature->setClip(clip("dizzy"));
        creature->playLooped();
    }
}

// Its layer goes and comes by records of their own.
void ColorEater_BasicAnimation::performJumping(const StateChange& change) {
    auto* task = change.argumentAs<MovingLayer_Task>();
    // Without a task of the expected type no sprite is made, so the one check below covers both
    // pointers.
    TableSprite* sprite =
        task ? createSprite(1, DrawZone::ScoreZone, BasicAnimation::ZOrder::ScoreLayer) : nullptr;
    if (!sprite) {
        return;
    }
    float seconds = change.durationTime();
    parent->placeTextureOnTable(*sprite, task->from);
    // Growing and shrinking take half the time each while the move takes all of it: in a jump of
    // 0.6 the sprite is largest at 0.3 and lands at its normal scale. The removal hangs on the
    // move, which ends the flight.
    tween->runAction(sprite->node, Ease(Easing::EaseOut(), ScaleTo(seconds / 2, 1.35f))
                                       ->then(Ease(Easing::EaseIn(), ScaleTo(seconds / 2, 1))));
    tween->runAction(sprite->node,
                     MoveTo(seconds, parent->pointToPoint(task->to))->then(RemoveFromParent()));
}

} // namespace game
