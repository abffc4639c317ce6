#pragma once

#include "framework/ads/rewarded_ads_provider.h"

#include <string>
#include <vector>

namespace framework {

// The phone's ad network, which the native plug-in speaks to.
class RewardedAdsAndroidProvider final : public IRewardedAdsProvider {
public:
    static constexpr const char* JAVA_CLASS_NAME = "com/quenlo/ads/RewardedAds";
    static constexpr const char* JAVA_METHOD_NAME = "onEngineParcel";

    bool canEverShow(const JSONObject& networkId) override;
    void init(const JSONObject& networkId, CallbackVoid done) override;
    bool isVideoAvailable() override;
    bool isInterstitialAvailable() override;
    void loadRewarded() override;
    void loadInterstitial() override;
    void showVideo(CallbackSuccess finished, CallbackVoid clicked) override;
    void showInterstitial(CallbackSuccess finished, CallbackVoid clicked) override;
    void enableDebug() override;

private:
    void show(const std::string& method, const CallbackSuccess& finished,
              const CallbackVoid& clicked);

    std::vector<int> pendingCallbacks_; // of the ad that was shown last
};

// The game's account at that network. Ads of a kind without a unit don't come.
struct AdsAppLovin {
    static JSONObject create(const std::string& sdkKey, const std::string& rewardedUnit,
                             const std::string& interstitialUnit,
                             const std::string& privacyPolicyUrl,
                             const OptionalText& termsOfServiceUrl = {});
};

} // namespace framework
