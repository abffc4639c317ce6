#pragma once

#include "framework/loading/loading_task.h"
#include "framework/values/singleton.h"
#include "game/fwd.h"

namespace game {

// There are no videos that are watched for a reward yet.
class RewardedVideoManager : public Singleton<RewardedVideoManager> {
public:
    static void relogin() { removeInstance(); }
    void init() {}

    LoadingTaskPtr getRewardedAdsTask() { return LoadingTaskSimple::createEmpty(); }
    LoadingTaskPtr getFirstLoadingTask() { return LoadingTaskSimple::createEmpty(); }

    // Whether one was watched to its end since the login.
    bool isRewardedVideoShown() const { return isRewardedVideoShown_; }
    void setIsRewardedVideoShown(bool isShown) { isRewardedVideoShown_ = isShown; }

    bool isRewardedVideoAvailableForPlayerToGetSteps() { return false; }
    bool canShowRewardedVideoInTasksPopUp() { return false; }

private:
    bool isRewardedVideoShown_ = false;
};

} // namespace game
