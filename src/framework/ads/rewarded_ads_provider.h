#pragma once

#include "framework/json/json_object.h"
#include "framework/signals/callbacks.h"

namespace framework {

// A network that shows advertisements: the phone's, or one that plays its part in tests and demonstrations.
class IRewardedAdsProvider {
public:
    virtual ~IRewardedAdsProvider() = default;

    // Whether an ad can ever come from here, with this account of the game at the network. It may be
    // empty. Asked when either is set.
    virtual bool canEverShow(const JSONObject& networkId) = 0;
    virtual void init(const JSONObject& /*networkId*/, CallbackVoid done) { done(); }

    virtual bool isVideoAvailable() = 0;
    virtual bool isInterstitialAvailable() = 0;
    virtual void loadRewarded() {}
    virtual void loadInterstitial() {}

    // `finished` gets whether the ad was watched to its end, `clicked` hears of a press on it. Only the
    // first call of each counts.
    virtual void showVideo(CallbackSuccess finished, CallbackVoid clicked) = 0;
    virtual void showInterstitial(CallbackSuccess finished, CallbackVoid clicked) = 0;

    // The network's own test screen.
    virtual void enableDebug() {}
};

} // namespace framework
