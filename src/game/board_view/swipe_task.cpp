/*
 * Animates a swap from the swipe records that the router hands to onSwipe. A record moves one
 * sprite to its target position; the one marked isSwipeFrom also lifts and swells its sprite and
 * lays a trail through showSwipe. The tweens are all timed from the same shortened duration, so
 * they end together.
 */
#include "game/board_view/swipe_task.h"

#include "framework/device/sound_manager.h"
#include "game/board_view/basic_animation.h"
#include "game/board_view/core_shuffle_match3_prefab.h"
#include "game/board_view/fruit_sprites.h"
#include "match3/board/core/core_shuffle_match3.h"
#include "match3/board/timeline/core_states.h"
#include "match3/board/timeline/movements.h"

namespace game {

void SwipeTask::registerStateListeners(StateRouter& router) {
    router.registerNewStateListener(CoreShuffleMatch3::StateZone, CoreStateTags::Swipe,
                                    bind(std::ref(*this), &SwipeTask::onSwipe));
}

void SwipeTask::onSwipe(const StateChange& change) {
    parent->removeHintArrow();
    auto* swap = change.argumentAs<SwipeTaskArgument>();
    TableSprite* sprite = swap ? parent->pieces.getTableSprite(change.textureId) : nullptr;
    if (!sprite || !swap->swipeToPointPtr) {
        return;
    }
    // It arrives a little before the next records begin.
    float duration = change.durationTime() * 0.8f;
    UTweenActionPtr move = MoveTo(duration, parent->pointToPoint(*swap->swipeToPointPtr));
    if (swap->isSwipeFrom) {
        int depth = sprite->depth();
        // For a piece at FruitLayer, two steps up leave room for the trail, which lies one step
        // above that layer.
        sprite->setDepth(depth + 2);
        // then() extends the move itself, so the old depth comes back when the tween started below
        // has arrived.
        move->then(CallFunc([sprite, depth] { sprite->setDepth(depth); }));
        tween->runAction(sprite->node,
                         ScaleTo(duration / 2, 1.25f)->then(ScaleTo(duration / 2, 1)));
        showSwipe(change.point, *swap->swipeToPointPtr, duration);
    }
    // Has to come before the new move is run, or it would stop that one too. The scaling started
    // above is another field and goes on.
    tween->stopAllActionsByField(sprite->node, UTweenAction::Position);
    tween->runAction(sprite->node, move);

    // Both halves of a swap ask for it.
    const auto& sounds = CoreShuffleMatch3Prefab::Instance();
    bool isBack = change.newState == CoreStates::SwipeBackward;
    SoundManager::playEffectOnce(isBack ? sounds.Sound_SwipeOut : sounds.Sound_SwipeIn, 50);
}

void SwipeTask::showSwipe(Point from, Point to, float moveDuration) {
    TableSprite* trail = parent->createForTable(
        std::make_shared<FeatureSprite>(FruitSprites::Instance().swipeSprite),
        BasicAnimation::ZOrder::FruitLayer + 1, DrawZone::FruitZone);
    Vec2 start = parent->pointToPoint(from);
    Vec2 end = parent->pointToPoint(to);
    trail->node->setPosition((start + end) * 0.5f);
    trail->node->setRotation(start.x == end.x ? 90.0f : 0.0f);
    // In a move of 0.2 s the trail stays for 0.15 s, fades for 0.05 s and is removed as the piece
    // arrives.
    tween->runAction(trail->node, DelayTime(moveDuration * 0.75f)
                                      ->then(FadeToWidget(moveDuration * 0.25f, 0))
                                      ->then(RemoveFromParent()));
}

} // namespace game
