#include "game/piggy_bank/piggy_event_sticker.h"

#include "game/piggy_bank/piggy_event_finish_route.h"
#include "game/piggy_bank/piggy_event_manager.h"
#include "game/piggy_bank/piggy_event_route.h"

namespace game {

std::int64_t PiggyEventSticker::availableUntil() const {
    return PiggyEventManager::isPiggyEventActive() ? PiggyEventManager::piggyEventEnd()
           : hasNews()                             ? Always
                                                   : Never;
}

bool PiggyEventSticker::hasNews() const {
    return PiggyEventManager::Instance().hasValidPendingReward();
}

void PiggyEventSticker::open(GameScene& hub) {
    if (hasNews()) {
        PiggyEventFinishRoute::startRoute(hub, [] {});
    } else {
        PiggyEventRoute::startRoute(hub, [] {});
    }
}

} // namespace game
