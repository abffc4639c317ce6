#include "game/board_view/aims_animation.h"

#include "game/assets/global_icon_storage.h"
#include "game/board_view/basic_animation.h"
#include "match3/board/core/core_aims.h"
#include "match3/board/core/core_shuffle_match3.h"
#include "match3/board/core/game_status.h"
#include "match3/board/timeline/core_states.h"

namespace game {

void AimsAnimation::registerStateListeners(StateRouter& router) {
    router.registerNewStateListener(CoreShuffleMatch3::StateZone, CoreStateTags::Aims,
                                    bind(std::ref(*this), &AimsAnimation::onAction));
}

void AimsAnimation::onAction(const StateChange& change) {
    if (change.newState == CoreStates::AimCollect) {
        aimTaskCollected(change);
        return;
    }
    auto* info = change.argumentAs<AimsTaskInfo>();
    if (!info || !parent->aimPanel) {
        return;
    }
    if (change.newState == CoreStates::AimShow && info->aimPart) {
        parent->aimPanel->showAim(info->slotId, *info->aimPart, info->remaining);
    } else if (change.newState == CoreStates::AimHide) {
        parent->aimPanel->hideAim(info->slotId);
    }
}

void AimsAnimation::aimTaskCollected(const StateChange& change) {
    auto* aim = change.argumentAs<AimTaskCollected>();
    if (!aim) {
        return;
    }
    auto count = [status = parent->game_status, part = aim->task->partId, diff = aim->diff] {
        status->changeTaskQuantity(part, diff, true);
    };
    if (!aim->isAnimated || !parent->aimPanel) {
        count();
        return;
    }
    auto icon = GlobalIconStorage::Instance().aimFlyIcons.getIcon(aim->task->getIconName());
    TableSprite* sprite =
        parent->createForTable(std::make_shared<FeatureSprite>(icon),
                               BasicAnimation::ZOrder::TextLayer, DrawZone::ScoreZone);
    parent->placeTextureOnTable(*sprite, parent->fruit_width, change.point);

    float seconds = change.durationTime();
    Vec2 slot = parent->worldToZone(parent->aimPanel->getAimPosition(aim->task->slotId));
    tween->runAction(sprite->node, MoveTo(seconds, slot));
    tween->runAction(sprite->node, DelayTime(seconds * 0.8f)
                                       ->then(ScaleTo(seconds * 0.2f, 0))
                                       ->then(CallFunc(count))
                                       ->then(RemoveFromParent()));
}

} // namespace game
