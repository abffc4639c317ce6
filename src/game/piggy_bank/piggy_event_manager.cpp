#include "game/piggy_bank/piggy_event_manager.h"

#include "engine/values/random.h"
#include "framework/time/time_utils.h"
#include "game/analytics/analytics_manager.h"
#include "game/piggy_bank/piggy_finish_event_action.h"
#include "game/piggy_bank/piggy_start_event_action.h"
#include "game/player/api.h"
#include "game/player/api_online.h"
#include "game/player/api_pending_actions.h"
#include "game/player/game_story.h"
#include "game/player/level_manager.h"
#include "game/player/player.h"
#include "game/shops/payments_manager.h"

namespace game {

namespace {

const Player& player() { return Api::Instance().currentPlayer(); }

} // namespace

PiggyEventManager::PiggyEventManager() : PlayerBalance(&Player::piggyCoins) {}

std::int64_t PiggyEventManager::piggyEventEnd() {
    return player().piggyStart + PIGGY_EVENT_DURATION;
}

bool PiggyEventManager::isPiggyEventActive() {
    return TimeUtilsMS::Now() < piggyEventEnd() && !player().piggyFinished;
}

bool PiggyEventManager::hasValidPendingReward() const {
    return canBeOpened(player().piggyPass, piggyCoins());
}

int PiggyEventManager::getGeneratedPiggyCoinsForLevel() {
    if (piggyCoinsForLevel_ == 0 && isPiggyEventActive()) {
        constexpr int amounts = PIGGY_BANK_MAX_PER_LEVEL - PIGGY_BANK_MIN_PER_LEVEL + 1;
        piggyCoinsForLevel_ = std::min(PIGGY_BANK_MIN_PER_LEVEL + globalRandom().below(amounts),
                                       getRemainingCoinsToFullBank());
    }
    return piggyCoinsForLevel_;
}

bool PiggyEventManager::canStartPiggyEvent() const {
    LevelManager& levels = LevelManager::Instance();
    return ApiOnline::isOnline() && !hasValidPendingReward() &&
           levels.playerNextLevel() >= GameStory::PIGGY_EVENT_MIN_NEXT_LEVEL &&
           levels.getRemainingLevelsCount() >= PIGGY_EVENT_MIN_REMAINING_LEVELS &&
           TimeUtilsMS::Now() - piggyEventEnd() >= PIGGY_EVENT_INTERVAL &&
           PaymentsManager::Instance().getHighestCheck(PIGGY_EVENT_LAST_TRANSACTIONS_CHECK) <=
               PIGGY_EVENT_LAST_TRANSACTIONS_MAX_LIMIT;
}

void PiggyEventManager::startPiggyEvent() {
    ApiPendingActions::Instance().addAction(PiggyStartEventAction());
    AnalyticsManager::Instance().logPiggyBankEvent(PiggyBankAnalyticsEvents::EventStart);
}

void PiggyEventManager::finishPiggyEvent() {
    PiggyFinishEventAction finished;
    finished.coins = piggyCoins();
    ApiPendingActions::Instance().addAction(finished);
    signalOnPiggyEventFinished.Invoke();
    AnalyticsManager::Instance().logPiggyBankEvent(PiggyBankAnalyticsEvents::BuyOutSuccess);
}

} // namespace game
