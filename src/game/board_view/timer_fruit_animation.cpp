/*
 * Shows pieces that carry a countdown. createFruit puts the number on the sprite as a child label,
 * and changeQuantity later finds it there again, so no list of labels is kept. At the end the
 * timer either fades where it is or flies to the moves label and takes the remaining moves with
 * it; both ways put the replacement on the board through placeNewFruit.
 */
#include "game/board_view/timer_fruit_animation.h"

#include "engine/scenes/template.h"
#include "engine/ui/label.h"
#include "framework/device/sound_manager.h"
#include "game/board_view/basic_animation.h"
#include "match3/board/core/game_status.h"
#include "match3/board/timeline/state_id.h"
#include "match3/features/timer_fruits.h"

namespace game {

void TimerFruit_BasicAnimation::registerStateListeners(StateRouter& router) {
    // One registration serves all three states that onDetonate tells apart. They must share this
    // zone and tag, or their records would not arrive here.
    int any = TimerFruitFeature::StateChangeQuantity;
    router.registerNewStateListener(StateId::zoneOf(any), StateId::tagOf(any),
                                    bind(std::ref(*this), &TimerFruit_BasicAnimation::onDetonate));
}

TableSprite* TimerFruit_BasicAnimation::createFruit(const Shared<Fruit>& fruit, Point p,
                                                    DrawZone zone) {
    TableSprite* sprite = CustomFruit_BasicAnimation::createFruit(fruit, p, zone);
    if (sprite) {
        // On the clock's face.
        auto size = static_cast<float>(sprite->width());
        Label& count = Template::named("TextLightBig").create<Label>(&sprite->object());
        // Measured by the sprite: at a width of 100 the label is 70 x 60 and sits 10 below the
        // middle.
        count.object().setLocalPosition({0, size * -0.1f, 0});
        count.setSize(static_cast<int>(size * 0.7f), static_cast<int>(size * 0.6f));
        count.setDepth(sprite->depth() + 1);
        count.setOutlineColour(parent->getFruitColor(fruit.get()).shadow);
        count.setText(std::to_string(TimerFruitFeature::getFruitTimerCount(*fruit)));
    }
    return sprite;
}

void TimerFruit_BasicAnimation::onDetonate(const StateChange& change) {
    if (change.newState == TimerFruitFeature::StateChangeQuantity) {
        changeQuantity(change);
    } else if (change.newState == TimerFruitFeature::StateDetonate) {
        detonateTimer(change);
    } else if (change.newState == TimerFruitFeature::StateDetonateAndEraseMoves) {
        detonateTimerAndEraseMoves(change);
    }
}

void TimerFruit_BasicAnimation::changeQuantity(const StateChange& change) {
    auto* info = change.argumentAs<TimerFruit_AnimationInfo>();
    TableSprite* sprite = info ? parent->pieces.getTableSprite(change.textureId) : nullptr;
    if (!sprite) {
        return;
    }
    if (Label* count = sprite->object().findInChildren<Label>()) {
        count->setText(std::to_string(info->newCount));
    }
    SoundManager::playEffectOnce(soundTimerTick, 200);
}

void TimerFruit_BasicAnimation::detonateTimer(const StateChange& change) {
    parent->pieces.releaseTableSprite(change.textureId);
    if (TableSprite* timer = parent->pieces.getTableSprite(change.textureId)) {
        parent->fadeOut(*timer);
    }
    placeNewFruit(change);
}

void TimerFruit_BasicAnimation::detonateTimerAndEraseMoves(const StateChange& change) {
    // Kept in a local, because the sprite is still needed for the flight after its release.
    TableSprite* timer = parent->pieces.getTableSprite(change.textureId);
    parent->pieces.releaseTableSprite(change.textureId);
    placeNewFruit(change);
    // The flight needs both a sprite and a label to fly to. If one is missing, the moves are taken
    // at once, since the game's state must change whatever can be shown.
    if (!timer || !parent->movesLabel) {
        eraseMoves();
        if (timer) {
            parent->fadeOut(*timer);
        }
        return;
    }
    constexpr Vec2 besideNumber{65, 0};
    Vec2 target = parent->worldToZone(parent->movesLabel->object().worldPosition()) + besideNumber;
    float seconds = change.durationTime() / 2;
    timer->object().setParent(&parent->getZone(DrawZone::ScoreZone).object());
    tween->runAction(timer->node, MoveTo(seconds, target));
    // Runs beside the move and ends with it. For a record of 1 s the move takes 0.5 s; the growing
    // waits 0.1 s and takes 0.4 s. So the moves vanish when the timer reaches the number, not when
    // it sets off.
    tween->runAction(
        timer->node,
        DelayTime(seconds * 0.2f)->then(ScaleTo(seconds * 0.8f, 2))->then(CallFunc([this, timer] {
            eraseMoves();
            parent->fadeOut(*timer);
        })));
    SoundManager::playEffectOnce(soundTimerLose, 300);
}

void TimerFruit_BasicAnimation::placeNewFruit(const StateChange& change) {
    auto* next = change.argumentAs<TimerFruit_Replacement>();
    // A record without a replacement, or a piece that gets no sprite, simply shows nothing new.
    TableSprite* sprite =
        next ? parent->createFruit(next->fruit, change.point, DrawZone::Default) : nullptr;
    if (sprite) {
        parent->fadeIn(*sprite);
    }
}

void TimerFruit_BasicAnimation::eraseMoves() {
    // Subtracts the whole count from itself: with 7 moves left it takes 7 and leaves none.
    parent->game_status->subtractMoves(parent->game_status->moves());
}

} // namespace game
