#include "game/videos/multiple_rewarded_video_manager.h"

#include "framework/ads/rewarded_ads.h"
#include "framework/storage/key_value.h"
#include "framework/time/time_utils.h"
#include "game/ads/rewarded_video_viewer.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"
#include "game/player/game_story.h"
#include "game/player/level_manager.h"
#include "game/player/player.h"
#include "game/shops/bonus_gift.h"
#include "game/videos/multiple_rewarded_prizes.h"
#include "game/videos/multiple_rewarded_video_action.h"
#include "game/videos/multiple_rewarded_video_reset_action.h"

#include <utility>

namespace game {

namespace {

constexpr const char* STORAGE_SEED = "multiple_rewarded.seed";

const PlayerMultipleRewarded& series() { return Api::Instance().currentPlayer().multipleRewarded; }

// A series has the seed of the hour in which it began.
int seedOf(std::int64_t time) { return static_cast<int>(time / TimeUtilsMS::hours(1)); }

// One that began in the future did so while the clock was wrong.
bool isResetTimePassed() {
    std::int64_t left = MultipleRewardedVideoManager::getEndTime() - TimeUtilsMS::Now();
    return left <= 0 || left > 2 * MultipleRewardedVideoManager::RESET_AFTER_MS;
}

} // namespace

bool MultipleRewardedVideoManager::isFeatureAvailable() {
    return Api::Instance().isOnline() && RewardedAds::isRewardedVideoEnabled() &&
           LevelManager::Instance().playerNextLevel() >
               GameStory::MultipleRewarded_AvailableAfterLevel;
}

MultipleRewardedVideoManager::PopUpMode MultipleRewardedVideoManager::getPopUpMode() {
    bool hasSeenAll = getCompletedVideosCount() >= PlayerMultipleRewarded::MaxVideoCount;
    return hasSeenAll && !isResetTimePassed() ? PopUpMode::Waiting
           : RewardedAds::canShowRewarded()   ? PopUpMode::Watching
                                              : PopUpMode::NoVideoAvailable;
}

int MultipleRewardedVideoManager::getCompletedVideosCount() { return series().count; }

std::int64_t MultipleRewardedVideoManager::getEndTime() {
    return series().startTime + RESET_AFTER_MS;
}

void MultipleRewardedVideoManager::resetIfNeeded() {
    if (isResetTimePassed()) {
        ApiPendingActions::Instance().addAction(MultipleRewardedVideoResetAction());
        setSeed(seedOf(series().startTime));
    }
}

BonusGift MultipleRewardedVideoManager::getRewardGiftByIndex(int index) {
    return MultipleRewardedPrizes::draw(index, getSeed());
}

BonusGift MultipleRewardedVideoManager::giveReward() {
    MultipleRewardedVideoAction action;
    action.gift = getRewardGiftByIndex(getCompletedVideosCount());
    ApiPendingActions::Instance().addAction(action);
    return action.gift;
}

void MultipleRewardedVideoManager::showRewardedVideo(CallbackSuccess callback) {
    RewardedVideoViewer::showVideoRoute(RewardedVideoReferrer::MultipleRewardedVideo,
                                        std::move(callback));
}

int MultipleRewardedVideoManager::getSeed() {
    if (!std::exchange(isSeedRead_, true)) {
        seed_ = KeyValue::readInt(STORAGE_SEED);
    }
    if (seed_ == 0) {
        setSeed(seedOf(series().startTime));
    }
    return seed_;
}

void MultipleRewardedVideoManager::setSeed(int seed) {
    isSeedRead_ = true;
    if (std::exchange(seed_, seed) != seed) {
        KeyValue::writeInt(STORAGE_SEED, seed);
    }
}

} // namespace game
