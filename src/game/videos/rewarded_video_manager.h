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

    bool isRewardedVideoAvailableForPlayerToGetSteps() { return false; }
    bool canShowRewardedVideoInTasksPopUp() { return false; }
};

} // namespace game
