/*
 * Shows a layer's creature on its way between two cells. Besides what the base class listens to,
 * it takes the fly state of its feature, whose task names both cells. A sprite made for this one
 * flight is drawn in the score zone, and startFlyAnimation moves it and removes it on arrival.
 */
#include "game/board_view/flying_layer_animation.h"

#include "game/board_view/basic_animation.h"
#include "game/board_view/flight.h"
#include "match3/board/timeline/state_id.h"
#include "match3/features/base/layers_algorithm_extension.h"

#include <fmt/format.h>

namespace game {

FlyingLayer_BasicAnimation::FlyingLayer_BasicAnimation(const FlyingLayerFeature& kind)
    : Layers_BasicAnimationExtension(kind.config), kind(kind) {}

void FlyingLayer_BasicAnimation::registerStateListeners(StateRouter& router) {
    Layers_BasicAnimationExtension::registerStateListeners(router);
    router.registerNewStateListener(config.StateZone, StateId::tagOf(kind.StateFlyPerformFly),
                                    bind(std::ref(*this), &FlyingLayer_BasicAnimation::flyAim));
}

void FlyingLayer_BasicAnimation::flyAim(const StateChange& change) {
    auto* task = change.argumentAs<MovingLayer_Task>();
    if (!task) {
        return;
    }
    // The look of a single layer serves when the feature has no fly clip.
    LayerLook::Shown flying = look.getSprite(1);
    if (SkeletalClip clip = findClip(fmt::format("{}:fly", config.featureName)); clip.isValid()) {
        auto moving = std::make_shared<FeatureSprite>(std::move(clip));
        moving->mode = FeatureSprite::AnimationMode::PlayInfinite;
        flying = std::move(moving);
    }
    TableSprite* sprite =
        parent->createForTable(flying, BasicAnimation::ZOrder::ScoreLayer, DrawZone::ScoreZone);
    Vec2 from = parent->pointToPoint(task->from);
    // The flight moves the node from wherever it is, so it has to stand on the first cell before
    // the tweens start.
    sprite->node->setPosition(from);
    startFlyAnimation(*tween, *sprite, from, parent->pointToPoint(task->to), change.durationTime(),
                      Arrival::Disappears);
}

} // namespace game
