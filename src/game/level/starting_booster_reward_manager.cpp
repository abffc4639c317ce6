#include "game/level/starting_booster_reward_manager.h"

#include "engine/values/enum_names.h"
#include "framework/ads/rewarded_ads.h"
#include "framework/storage/key_value.h"
#include "framework/time/time_utils.h"
#include "framework/values/random.h"
#include "game/ads/rewarded_video_viewer.h"
#include "game/level/starting_booster_reward_action.h"
#include "game/player/api_pending_actions.h"

#include <chrono>
#include <utility>

namespace game {

namespace {

constexpr const char* nextBoosterKey = "starting_booster.next_booster_id";
constexpr const char* timerResetKey = "starting_booster.timer_reset";
constexpr const char* timeAvailableKey = "starting_booster.time_available";

const OrderedMap<Booster, float> boosterProbabilities{
    {Booster::Start_BombStripe, 0.6f}, {Booster::Start_Super, 0.3f}, {Booster::Start_Moves5, 0.1f}};

auto dateOf(std::int64_t time) {
    return std::chrono::floor<std::chrono::days>(TimeUtilsMS::timestampToDateTime(time));
}

} // namespace

void StartingBoosterRewardManager::init() {
    std::int64_t now = TimeUtilsMS::Now();
    nextBoosterId_ = KeyValue::readInt(nextBoosterKey, -1);
    timeAvailable_ = KeyValue::readLong(timeAvailableKey, -1);
    std::int64_t lastReset = KeyValue::readLong(timerResetKey, 0);
    if (dateOf(lastReset) != dateOf(now)) {
        KeyValue::writeLong(timerResetKey, now);
        planNextReward();
    } else if (!nextBooster() || timeAvailable_ < 0) {
        planNextReward();
    }
}

std::optional<Booster> StartingBoosterRewardManager::nextBooster() const {
    auto booster = static_cast<Booster>(nextBoosterId_);
    return enumName(booster).empty() ? std::nullopt : std::optional(booster);
}

StartingBoosterState StartingBoosterRewardManager::getStartingBoosterState() const {
    if (!nextBooster() || timeAvailable_ < 0) {
        return StartingBoosterState::Hidden;
    }
    if (timeAvailable_ > TimeUtilsMS::Now()) {
        return StartingBoosterState::Timer;
    }
    return RewardedAds::canShowRewarded() ? StartingBoosterState::Available
                                          : StartingBoosterState::Hidden;
}

void StartingBoosterRewardManager::showRewardedVideo(GenericCallback<Booster> callback) {
    if (isVideoOn_ || getStartingBoosterState() != StartingBoosterState::Available) {
        return;
    }
    isVideoOn_ = true;
    RewardedVideoViewer::showVideoRoute(RewardedVideoReferrer::StartingBoosters,
                                        [callback, booster = *nextBooster()](bool watched) {
                                            // Another player may have logged in meanwhile.
                                            StartingBoosterRewardManager& manager = Instance();
                                            manager.isVideoOn_ = false;
                                            if (watched) {
                                                manager.giveReward(booster);
                                                callback(booster);
                                            }
                                        });
}

void StartingBoosterRewardManager::giveReward(Booster booster) {
    StartingBoosterRewardAction action;
    action.boosterId = static_cast<int>(booster);
    ApiPendingActions::Instance().addAction(action);
    planNextReward();
}

void StartingBoosterRewardManager::planNextReward() {
    nextBoosterId_ = static_cast<int>(URandom::getProbabilityItem<Booster>(boosterProbabilities));
    timeAvailable_ = TimeUtilsMS::Now() + AVAILABLE_EVERY_SECONDS * std::int64_t(1000);
    KeyValue::writeInt(nextBoosterKey, nextBoosterId_);
    KeyValue::writeLong(timeAvailableKey, timeAvailable_);
    onNextPlanned.Invoke();
}

} // namespace game
