#include "game/path/bonus_collection_manager.h"

#include "engine/values/log.h"
#include "framework/storage/key_value.h"
#include "framework/time/time_utils.h"
#include "game/analytics/analytics_manager.h"
#include "game/path/backend_events_manager.h"
#include "game/path/bonus_collection_level_lose_action.h"
#include "game/path/bonus_collection_level_win_action.h"
#include "game/path/bonus_collection_lives_refill_action.h"
#include "game/path/bonus_collection_open_gift_action.h"
#include "game/path/bonus_collection_start_action.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"
#include "game/player/game_story.h"
#include "game/player/generated_score.h"
#include "game/player/level_manager.h"

#include <algorithm>

namespace game {

namespace {

constexpr const char* Storage_LastPassedBonusLevel = "last_passed_bonus_level";

} // namespace

void BonusCollectionManager::init() {
    data_.reset();
    bonusData_.reset();
    if (const BackendEventData* event = BackendEventsManager::Instance().getActiveEventByType(
            BackendEventsTypes::BonusCollection)) {
        data_ = *event;
        bonusData_ = event->extractData<BonusCollectionEventData>();
    }
    Api::Instance().signalPlayerUpdated.AddListener([](const Player& player) {
        Instance().signalOnLivesUpdated.Invoke(player.bonusCollection.lives);
    });
}

const PlayerBonusCollection& BonusCollectionManager::getBonusCollection() {
    return Api::Instance().currentPlayer().bonusCollection;
}

bool BonusCollectionManager::isRunning() const {
    return data_ && bonusData_ && data_->isActive(TimeUtilsMS::Now());
}

bool BonusCollectionManager::hasAllLevels() const {
    for (int position = 1; position <= PlayerBonusCollection::LEVELS; ++position) {
        if (!GeneratedScore::collectionOf(getLevelId(position))) {
            return false;
        }
    }
    return true;
}

bool BonusCollectionManager::canStartEvent() const {
    return isRunning() && hasAllLevels() && getBonusCollection().eventId < data_->id &&
           LevelManager::Instance().playerNextLevel() >=
               GameStory::BONUS_COLLECTION_EVENT_MIN_LEVEL &&
           getEndTime() - TimeUtilsMS::Now() >= BONUS_COLLECTION_MIN_DURATION;
}

bool BonusCollectionManager::startEvent() {
    if (!canStartEvent()) {
        return false;
    }
    BonusCollectionStart started;
    started.eventId = data_->id;
    ApiPendingActions::Instance().addAction(started);
    saveLastPassedLevelId(0);
    AnalyticsManager::Instance().logBonusCollectionEvent(
        BonusCollectionAnalyticsEvents::StartEvent);
    return true;
}

bool BonusCollectionManager::isEventActive() const {
    const PlayerBonusCollection& path = getBonusCollection();
    bool isFinished = path.levels >= PlayerBonusCollection::LEVELS &&
                      path.gifts >= static_cast<int>(BONUS_GIFTS_LEVELS.size());
    return isRunning() && path.eventId == data_->id && !isFinished;
}

int BonusCollectionManager::getLevelId(int position) const {
    auto index = static_cast<std::size_t>(position - 1);
    return bonusData_ && index < bonusData_->levels.size() ? bonusData_->levels[index] : 0;
}

int BonusCollectionManager::getLastPassedLevelId() {
    return KeyValue::readInt(Storage_LastPassedBonusLevel);
}

void BonusCollectionManager::saveLastPassedLevelId(int count) {
    KeyValue::writeInt(Storage_LastPassedBonusLevel, count);
}

// --- Gifts ---

int BonusCollectionManager::getNextAvailableGiftId() const {
    const PlayerBonusCollection& path = getBonusCollection();
    auto due = std::ranges::find(BONUS_GIFTS_LEVELS, path.levels);
    int giftId = static_cast<int>(due - BONUS_GIFTS_LEVELS.begin()) + 1;
    return due != BONUS_GIFTS_LEVELS.end() && path.gifts < giftId ? giftId : 0;
}

const BonusGift* BonusCollectionManager::getGiftInfo(int giftId) const {
    auto index = static_cast<std::size_t>(giftId - 1);
    return bonusData_ && index < bonusData_->prizes.size() ? &bonusData_->prizes[index] : nullptr;
}

void BonusCollectionManager::useGift(int giftId) {
    using Step = BonusCollectionAnalyticsEvents;
    constexpr std::array steps{Step::GetGift1, Step::GetGift2, Step::GetGift3};
    const BonusGift* gift = getGiftInfo(giftId);
    if (!gift || giftId != getNextAvailableGiftId()) {
        return;
    }
    AnalyticsManager::Instance().logBonusCollectionEvent(
        steps.at(static_cast<std::size_t>(giftId - 1)));
    BonusCollectionOpenGift opened;
    opened.eventId = data_->id;
    opened.giftId = giftId;
    opened.gift = *gift;
    ApiPendingActions::Instance().addAction(opened);
}

// --- Lives ---

std::int64_t BonusCollectionManager::getRefillRemainingTime() const {
    std::int64_t wait = bonusData_ ? bonusData_->refillDuration : 0;
    std::int64_t end = getBonusCollection().lastLose + wait;
    // Not longer than the whole wait, wherever the clock was set.
    return std::clamp<std::int64_t>(end - TimeUtilsMS::Now(), 0, std::max<std::int64_t>(wait, 0));
}

bool BonusCollectionManager::refillIfCan() {
    if (!needsLives() || getRefillRemainingTime() > 0) {
        return false;
    }
    refill(0);
    return true;
}

bool BonusCollectionManager::refillForCoins() {
    if (!needsLives() || Api::Instance().currentPlayer().coins < getRefillPrice()) {
        return false;
    }
    refill(getRefillPrice());
    return true;
}

void BonusCollectionManager::refill(int coins) {
    BonusCollectionLivesRefill refilled;
    refilled.eventId = data_->id;
    refilled.coins = coins;
    ApiPendingActions::Instance().addAction(refilled);
    AnalyticsManager::Instance().logBonusCollectionEvent(BonusCollectionAnalyticsEvents::Refill);
    if (coins > 0) {
        AnalyticsManager::Instance().logInnerCurrencyUsage(
            coins, PaymentCurrency::Coins, {.referer = RefererCategory::BonusCollectionScene});
    }
    saveLastPassedLevelId(0);
}

// --- A level's end ---

// What ends after the event brings and costs nothing.
void BonusCollectionManager::endBonusCollectionLevel(bool won, int score) {
    if (isEventActive()) {
        won ? markLevelAsPassed(getNextLevelId(), score) : markLevelAsLost();
    }
}

void BonusCollectionManager::markLevelAsPassed(int position, int score) {
    BonusCollectionLevelWin passed;
    passed.scoreData.level = position;
    passed.scoreData.score = score;
    passed.eventId = data_->id;
    ApiPendingActions::Instance().addAction(passed);
}

void BonusCollectionManager::markLevelAsLost() {
    if (getRemainingLives() <= 1) { // the last one: grandpa walks from the start again
        saveLastPassedLevelId(0);
    }
    BonusCollectionLevelLose lost;
    lost.eventId = data_->id;
    ApiPendingActions::Instance().addAction(lost);
}

} // namespace game
