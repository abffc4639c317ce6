#include "game/nest/grow_up_event_manager.h"

#include "framework/time/time_utils.h"
#include "game/analytics/analytics_manager.h"
#include "game/nest/grow_up_event_gift_action.h"
#include "game/nest/grow_up_event_start_action.h"
#include "game/player/api.h"
#include "game/player/api_online.h"
#include "game/player/api_pending_actions.h"
#include "game/player/game_story.h"
#include "game/player/level_manager.h"

#include <algorithm>

namespace game {

namespace {

const Player& player() { return Api::Instance().currentPlayer(); }

} // namespace

std::int64_t GrowUpEventManager::growUpEventEnd() const {
    std::int64_t start = player().growUpEventStart;
    return start > 0 ? start + GROW_UP_EVENT_DURATION : 0;
}

bool GrowUpEventManager::isGrowUpEventNow() const {
    return TimeUtilsMS::Now() < growUpEventEnd() && !hasBeenGiftReceived(giftsBarLevels.back());
}

int GrowUpEventManager::getLevelsPassed() const {
    return LevelManager::Instance().playerNextLevel() - 1 - player().growUpEventLevel;
}

bool GrowUpEventManager::hasBeenGiftReceived(int giftLevel) const {
    return player().growUpEventGiftLevel - player().growUpEventLevel >= giftLevel;
}

int GrowUpEventManager::getGiftNumber() const {
    auto due = std::ranges::find_if(giftsBarLevels, [this](int level) {
        return getLevelsPassed() >= level && !hasBeenGiftReceived(level);
    });
    return due == giftsBarLevels.end() ? -1 : static_cast<int>(due - giftsBarLevels.begin());
}

int GrowUpEventManager::getGiftLevel() const {
    int number = getGiftNumber();
    return number < 0 ? 0 : giftsBarLevels.at(static_cast<std::size_t>(number));
}

std::optional<BonusGift> GrowUpEventManager::getGrowUpEventGift(int giftNumber) {
    if (giftNumber < 0 || giftNumber >= static_cast<int>(giftsBarLevels.size())) {
        return std::nullopt;
    }
    BonusGift gift;
    gift.unlimitedLivesTime = TimeUtilsMS::hours(giftNumber + 1);
    if (giftNumber == 2) {
        gift.boosters = {{Booster::Bomb, 1},
                         {Booster::Stripes, 1},
                         {Booster::Start_Moves5, 1},
                         {Booster::Start_BombStripe, 1},
                         {Booster::Start_Super, 1}};
    }
    return gift;
}

void GrowUpEventManager::scoreUpGrowUpEventGift(const BonusGift& gift, int giftLevel) {
    using Step = AnalyticsManager::GrowUp;
    constexpr std::array steps{Step::FirstPrize, Step::SecondPrice, Step::FinishEvent};
    auto level = std::ranges::find(giftsBarLevels, giftLevel);
    if (level == giftsBarLevels.end()) {
        return;
    }
    GrowUpEventGiftAction given;
    given.gift = gift;
    given.giftLevel = giftLevel;
    ApiPendingActions::Instance().addAction(given);
    AnalyticsManager::Instance().logGrowUpEvent(
        steps.at(static_cast<std::size_t>(level - giftsBarLevels.begin())));
}

bool GrowUpEventManager::canStartGrowUpEvent() const {
    LevelManager& levels = LevelManager::Instance();
    return ApiOnline::isOnline() &&
           TimeUtilsMS::Now() - growUpEventEnd() >= GROW_UP_EVENT_INTERVAL &&
           levels.playerNextLevel() >= GameStory::GROW_UP_EVENT_MIN_NEXT_LEVEL &&
           levels.getRemainingLevelsCount() >= giftsBarLevels.back();
}

void GrowUpEventManager::startGrowUpEvent() {
    GrowUpEventStartAction started;
    started.growUpEventLevel = LevelManager::Instance().playerNextLevel() - 1;
    ApiPendingActions::Instance().addAction(started);
    AnalyticsManager::Instance().logGrowUpEvent(AnalyticsManager::GrowUp::StartEvent);
}

} // namespace game
