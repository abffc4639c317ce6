#pragma once

#include "framework/loading/loading_task.h"
#include "framework/values/singleton.h"
#include "game/ads/interstitial_viewer.h"
#include "game/fwd.h"

namespace game {

// There are no advertisements between scenes yet.
class InterstitialManager : public Singleton<InterstitialManager> {
public:
    static void relogin() { removeInstance(); }
    void init() {}

    bool canShowInterstitial(InterstitialPlacement) { return false; }

    LoadingTaskPtr getRewardedAdsTask() { return LoadingTaskSimple::createEmpty(); }
    LoadingTaskPtr getFirstLoadingTask() { return LoadingTaskSimple::createEmpty(); }
};

} // namespace game
