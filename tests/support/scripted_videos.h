#pragma once

#include "framework/ads/rewarded_ads.h"
#include "framework/ads/rewarded_ads_provider.h"

#include <memory>
#include <utility>

// A network that has a video whenever a test wants one, and shows it until the test ends it.
struct ScriptedVideos final : framework::IRewardedAdsProvider {
    bool areThere = true;
    framework::CallbackSuccess finished;

    static std::shared_ptr<ScriptedVideos> connect() {
        auto videos = std::make_shared<ScriptedVideos>();
        framework::RewardedAds::setProvider(videos);
        framework::RewardedAds::setIsRewardedVideoEnabled(true);
        framework::RewardedAds::performInit();
        return videos;
    }
    void finish(bool isWatched) { std::exchange(finished, {})(isWatched); }

    bool canEverShow(const framework::JSONObject&) override { return true; }
    bool isVideoAvailable() override { return areThere; }
    bool isInterstitialAvailable() override { return false; }
    void showVideo(framework::CallbackSuccess callback, framework::CallbackVoid) override {
        finished = std::move(callback);
    }
    void showInterstitial(framework::CallbackSuccess callback, framework::CallbackVoid) override {
        callback(false);
    }
};
