#pragma once

#include "framework/loading/loading_task.h"
#include "framework/values/singleton.h"
#include "game/ads/interstitial_viewer.h"
#include "game/fwd.h"

namespace game {

// Who gets advertisements between scenes, and when: nobody who has ever paid, is new, or has just watched a
// video for a reward.
class InterstitialManager : public Singleton<InterstitialManager> {
public:
    static void relogin() { removeInstance(); }
    void init(); // after each login

    static bool canShowInterstitial(InterstitialPlacement placement);

    // Before each scene.
    LoadingTaskPtr getRewardedAdsTask();

private:
    void updateInterstitialStatus() const;

    bool isInitMade_ = false;
};

} // namespace game
