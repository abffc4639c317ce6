#include "game/videos/rewarded_video_manager.h"

#include "framework/ads/rewarded_ads.h"
#include "framework/loading/loading_task_list.h"
#include "game/player/api.h"
#include "game/player/player.h"

namespace game {

void RewardedVideoManager::init() {
    isInitMade_ = true;
    updateRewardedVideoStatus();
}

void RewardedVideoManager::updateRewardedVideoStatus() const {
    if (isInitMade_) {
        RewardedAds::setIsRewardedVideoEnabled(true);
    }
}

LoadingTaskPtr RewardedVideoManager::getRewardedAdsTask() {
    return LoadingTaskList::createFromList(
        {LoadingTaskSimple::createSync([] { Instance().updateRewardedVideoStatus(); }),
         RewardedAds::getInitLoadingTask(), RewardedAds::getRewardedLoadingTask()});
}

bool RewardedVideoManager::isRewardedVideoAvailableForPlayerToGetSteps() {
    return RewardedAds::canShowRewarded();
}

// Not on somebody's first evening.
bool RewardedVideoManager::canShowRewardedVideoInTasksPopUp() {
    return Api::Instance().currentPlayer().launch > 1 && RewardedAds::canShowRewarded();
}

} // namespace game
