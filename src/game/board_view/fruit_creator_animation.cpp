/*
 * Shows a piece thrown from a plant to a cell. The fly state's task names the piece and both
 * cells; a sprite is made for it in the score zone, grows out of nothing, flies, and removes
 * itself when the state's time is over.
 */
#include "game/board_view/fruit_creator_animation.h"

#include "framework/device/sound_manager.h"
#include "framework/tweens/easing.h"
#include "game/board_view/basic_animation.h"
#include "match3/board/timeline/state_id.h"

#include <algorithm>

namespace game {

void FruitCreator_BasicAnimation::registerStateListeners(StateRouter& router) {
    router.registerNewStateListener(kind.config.StateZone, StateId::tagOf(kind.StateFlyPerformFly),
                                    bind(std::ref(*this), &FruitCreator_BasicAnimation::flyAim));
}

void FruitCreator_BasicAnimation::flyAim(const StateChange& change) {
    auto* task = change.argumentAs<FruitCreator_Task>();
    TableSprite* fruit =
        task ? parent->createFruit(task->flyingFruit, task->from, DrawZone::ScoreZone) : nullptr;
    if (!fruit) {
        return;
    }
    // Taken out of the board's pieces by its ID, because this sprite ends with RemoveFromParent
    // below and not with a piece on the board.
    parent->pieces.releaseTableSprite(task->flyingFruit->ID);
    float seconds = change.durationTime();
    // Both ends together take at most 95% of the time, so the pause can't turn negative: 0.4 s
    // gives 0.19, 0.02 and 0.19.
    float growing = std::min(seconds * 0.5f * 0.95f, 0.2f);
    fruit->node->setScale({0, 0});
    tween->runAction(fruit->node, Ease(Easing::EaseIn(), ScaleTo(growing, 1.3f))
                                      ->then(DelayTime(seconds - 2 * growing))
                                      ->then(Ease(Easing::EaseOut(), ScaleTo(growing, 1))));
    tween->runAction(fruit->node,
                     MoveTo(seconds, parent->pointToPoint(task->to))->then(RemoveFromParent()));
    SoundManager::playEffectOnce(soundFruitCreate, 200);
}

} // namespace game
