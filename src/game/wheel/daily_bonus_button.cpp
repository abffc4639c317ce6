#include "game/wheel/daily_bonus_button.h"

#include "game/wheel/daily_bonus_manager.h"
#include "game/wheel/daily_bonus_route.h"

namespace game {

std::int64_t DailyBonusButton::availableUntil() const {
    bool isThere =
        DailyBonusManager::isDailyBonusLevelReached() &&
        DailyBonusManager::Instance().getDailyBonusMode() != DailyBonusMode::NotAvailable;
    return isThere ? Always : Never;
}

bool DailyBonusButton::hasNews() const {
    return DailyBonusManager::Instance().getDailyBonusMode() == DailyBonusMode::Simple;
}

void DailyBonusButton::open(GameScene& hub) { DailyBonusRoute::startRoute(hub, {}); }

} // namespace game
