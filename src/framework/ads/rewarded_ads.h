#pragma once

#include "engine/frame/task.h"
#include "framework/json/json_object.h"
#include "framework/loading/loading_task.h"
#include "framework/signals/callbacks.h"

#include <memory>

namespace framework {

class IRewardedAdsProvider;

enum class AdType { RewardedVideo = 1, Interstitial = 2 };

// The only door to advertisements: videos that are watched for a reward, and those between two scenes
// (interstitials). One is shown at a time, and meanwhile the game is silent. Each ends, and its caller
// hears of it once, whatever the network does.
//
// When the player is offered one is the game's business; it asks here whether there is one.
struct RewardedAds {
    // Another network than the phone's. Before the game starts.
    static void setProvider(std::shared_ptr<IRewardedAdsProvider> provider);

    // Whether the game wants any of the kind, which it decides anew at each login. Where none can ever
    // come, they read false all the same.
    static bool isRewardedVideoEnabled();
    static void setIsRewardedVideoEnabled(bool isEnabled);
    static bool isInterstitialEnabled();
    static void setIsInterstitialEnabled(bool isEnabled);

    // The game's account at the network. The network starts once, as soon as there are account and wish.
    static void setConfig(JSONObject networkId);
    static void performInit();
    // Until the network has started; at once when no ads are wanted.
    static Task<> initAndWait();

    // Whether one could start now.
    static bool canShowRewarded();
    static bool canShowInterstitial();
    // The callback gets whether it was watched to its end: at once false if none can be shown. Without a
    // callback the game isn't silenced.
    static void showVideo(CallbackSuccess callback, CallbackVoid onVideoClick = {});
    static void showInterstitial(CallbackSuccess callback, CallbackVoid onVideoClick = {});
    static Task<bool> showInterstitialAsync(CallbackVoid onVideoClick = {});

    // Fetches the next one, unless there is one.
    static void loadRewarded();
    static void loadInterstitial();
    // The same, and waits for it so many seconds. Whether it came is asked afterwards.
    static Task<> waitUntilFillRateAsync(AdType type, double maxWaitTime);
    static void waitUntilFillRate(AdType type, double maxWaitTime, CallbackVoid callback);

    // The same as loading steps.
    static LoadingTaskPtr getInitLoadingTask();
    static LoadingTaskPtr getRewardedLoadingTask();
    static LoadingTaskPtr getInterstitialLoadingTask();
    static LoadingTaskV2Ptr getInitLoadingTaskV2();
    static LoadingTaskV2Ptr getRewardedLoadingTaskV2();
    static LoadingTaskV2Ptr getInterstitialLoadingTaskV2();

    // The network's own test screen.
    static void enableDebug();
};

} // namespace framework
