#pragma once

#include "framework/loading/loading_task.h"
#include "framework/values/singleton.h"
#include "game/fwd.h"

namespace game {

// Where videos are offered that are watched for a reward.
class RewardedVideoManager : public Singleton<RewardedVideoManager> {
public:
    static void relogin() { removeInstance(); }
    void init(); // after each login

    // Before each scene.
    LoadingTaskPtr getRewardedAdsTask();

    // Whether one was watched to its end since the login.
    bool isRewardedVideoShown() const { return isRewardedVideoShown_; }
    void setIsRewardedVideoShown(bool isShown) { isRewardedVideoShown_ = isShown; }

    static bool isRewardedVideoAvailableForPlayerToGetSteps();
    static bool canShowRewardedVideoInTasksPopUp();

private:
    void updateRewardedVideoStatus() const;

    bool isInitMade_ = false;
    bool isRewardedVideoShown_ = false;
};

} // namespace game
