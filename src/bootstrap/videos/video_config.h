#pragma once

#include "bootstrap/videos/video_analytics.h"

#include <memory>
#include <utility>

// What a game decides about its videos. The Basic configs answer with usual values: set what shall be
// otherwise, or derive from them where an answer depends on the player.

namespace bootstrap {

// When the ad network may fetch videos ahead of time.
enum class VideoAdPreloadPolicy {
    AlwaysPreloadAsync,   // for everybody
    OnlyPreloadIfCanShow, // for players who can be shown one
    WaitUntilPreloaded    // for everybody, and the game's loading waits for the first
};

class IVideoConfig {
public:
    virtual ~IVideoConfig() = default;
    // The game starts the ad network itself, with RewardedAds::performInit.
    virtual bool manualInit() const = 0;
    virtual VideoAdPreloadPolicy preloadPolicy() const = 0;
    // Asked until it is yes. For interstitials a later no counts too.
    virtual bool canShowVideoForPlayer() const = 0;
};

class IRewardedVideoRules : public IVideoConfig {
public:
    // How many seconds the game waits for a video: for the next one after each, and while it loads.
    virtual float maxLoadTime() const = 0;
    virtual float maxLoadTimeInitial() const = 0;
};

class IInterstitialVideoRules : public IVideoConfig {
public:
    // In seconds.
    virtual float minIntervalBetweenImpressions() const = 0;
    virtual float minIntervalAfterRewardedVideo() const = 0;
    virtual float minIntervalAfterStart() const = 0;
};

// `T` is what the game adds to the analytics of each video.
template <class T> class IRewardedVideoConfig : public IRewardedVideoRules {
public:
    using Accessor = std::shared_ptr<IRewardedVideoAnalyticsAccessor<T>>;
    virtual Accessor analyticsAccessor() const = 0;
};
template <class T> class IInterstitialVideoConfig : public IInterstitialVideoRules {
public:
    using Accessor = std::shared_ptr<IInterstitialVideoAnalyticsAccessor<T>>;
    virtual Accessor analyticsAccessor() const = 0;
};

// What both kinds of configs answer alike.
template <class Config> class VideoBasicConfig : public Config {
public:
    using typename Config::Accessor;

    bool manualInit() const override { return manualInit_; }
    void setManualInit(bool isManual) { manualInit_ = isManual; }
    VideoAdPreloadPolicy preloadPolicy() const override { return preloadPolicy_; }
    void setPreloadPolicy(VideoAdPreloadPolicy policy) { preloadPolicy_ = policy; }
    Accessor analyticsAccessor() const override { return analyticsAccessor_; }
    void setAnalyticsAccessor(Accessor accessor) { analyticsAccessor_ = std::move(accessor); }
    bool canShowVideoForPlayer() const override { return true; }

private:
    bool manualInit_ = false;
    VideoAdPreloadPolicy preloadPolicy_ = VideoAdPreloadPolicy::OnlyPreloadIfCanShow;
    Accessor analyticsAccessor_;
};

template <class T = NoVideoExtra>
class RewardedVideoBasicConfig : public VideoBasicConfig<IRewardedVideoConfig<T>> {
public:
    float maxLoadTime() const override { return maxLoadTime_; }
    void setMaxLoadTime(float seconds) { maxLoadTime_ = seconds; }
    float maxLoadTimeInitial() const override { return maxLoadTimeInitial_; }
    void setMaxLoadTimeInitial(float seconds) { maxLoadTimeInitial_ = seconds; }

private:
    float maxLoadTime_ = 6.5f;
    float maxLoadTimeInitial_ = 12;
};

template <class T = NoVideoExtra>
class InterstitialVideoBasicConfig : public VideoBasicConfig<IInterstitialVideoConfig<T>> {
public:
    float minIntervalBetweenImpressions() const override { return betweenImpressions_; }
    void setMinIntervalBetweenImpressions(float seconds) { betweenImpressions_ = seconds; }
    float minIntervalAfterRewardedVideo() const override { return afterRewardedVideo_; }
    void setMinIntervalAfterRewardedVideo(float seconds) { afterRewardedVideo_ = seconds; }
    float minIntervalAfterStart() const override { return afterStart_; }
    virtual void setMinIntervalAfterStart(float seconds) { afterStart_ = seconds; }

private:
    float betweenImpressions_ = 45;
    float afterRewardedVideo_ = 120;
    float afterStart_ = 60;
};

} // namespace bootstrap
