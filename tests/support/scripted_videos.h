#pragma once

#include "framework/ads/rewarded_ads.h"
#include "framework/ads/rewarded_ads_provider.h"

#include <memory>
#include <utility>

// A network that has a video whenever a test wants one, and shows it until the test ends it.
struct ScriptedVideos final : framework::IRewardedAdsProvider {
    bool areThere = true;
    bool areInterstitialsThere = false;
    int loads = 0;
    framework::CallbackSuccess finished;
    framework::CallbackVoid clicked;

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
    bool isInterstitialAvailable() override { return areInterstitialsThere; }
    void loadRewarded() override { ++loads; }
    void showVideo(framework::CallbackSuccess callback, framework::CallbackVoid onClick) override {
        finished = std::move(callback);
        clicked = std::move(onClick);
    }
    void showInterstitial(framework::CallbackSuccess callback,
                          framework::CallbackVoid onClick) override {
        showVideo(std::move(callback), std::move(onClick));
    }
};
