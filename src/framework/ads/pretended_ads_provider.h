#pragma once

#include "framework/ads/rewarded_ads_provider.h"

namespace framework {

// For demonstrations on a computer: there always is a video, which lasts five seconds and says that it is
// none.
class PretendedAdsProvider final : public IRewardedAdsProvider {
public:
    bool canEverShow(const JSONObject&) override { return true; }
    bool isVideoAvailable() override { return true; }
    bool isInterstitialAvailable() override { return true; }
    void showVideo(CallbackSuccess finished, CallbackVoid clicked) override;
    void showInterstitial(CallbackSuccess finished, CallbackVoid clicked) override;
};

} // namespace framework
