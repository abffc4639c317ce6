#include "game/videos/interstitial_manager.h"

#include "framework/ads/rewarded_ads.h"
#include "framework/loading/loading_task_list.h"
#include "framework/time/time_utils.h"
#include "game/ads/rewarded_video_viewer.h"
#include "game/player/game_story.h"
#include "game/player/level_manager.h"
#include "game/shops/payments_manager.h"
#include "game/videos/interstitial_policy.h"

namespace game {

namespace {

constexpr std::int64_t MIN_TIME_SINCE_REWARDED = TimeUtilsMS::minutes(3);

const IInterstitialPolicy& defaultPolicy() {
    static const TimeSinceLastAdInterstitialPolicy policy(TimeUtilsMS::minutes(5));
    return policy;
}

bool isMinimumCriteriaForInterstitialPassed() {
    return TimeUtilsMS::Now() - RewardedVideoViewer::lastRewardedTimeMs() >=
               MIN_TIME_SINCE_REWARDED &&
           LevelManager::Instance().playerNextLevel() >= GameStory::INTERSTITIAL_MIN_LEVEL &&
           !PaymentsManager::Instance().hasMadeRealPayments();
}

} // namespace

void InterstitialManager::init() {
    isInitMade_ = true;
    updateInterstitialStatus();
}

bool InterstitialManager::canShowInterstitial(InterstitialPlacement placement) {
    return isMinimumCriteriaForInterstitialPassed() && RewardedAds::canShowInterstitial() &&
           defaultPolicy().canShow(placement);
}

void InterstitialManager::updateInterstitialStatus() const {
    if (isInitMade_) {
        RewardedAds::setIsInterstitialEnabled(isMinimumCriteriaForInterstitialPassed());
    }
}

LoadingTaskPtr InterstitialManager::getRewardedAdsTask() {
    return LoadingTaskList::createFromList(
        {LoadingTaskSimple::createSync([] { Instance().updateInterstitialStatus(); }),
         RewardedAds::getInitLoadingTask(), RewardedAds::getInterstitialLoadingTask()});
}

} // namespace game
