#pragma once

#include "bootstrap/host/skelder_analytics_referrer.h"
#include "engine/values/enum_names.h"

#include <cstdint>
#include <memory>
#include <string>
#include <utility>

// What a game's analytics hear of each video, and what the game adds: `extra`, of its own type. Whoever
// offers a video says where and for what; the rest is written while it runs.

namespace bootstrap {

// For games that add nothing.
struct NoVideoExtra {};

enum class VideoAdAnalyticsEvent {
    ImpressionInfo, // after a video whose next one was waited for
    Click,
    Finish,
    Cancel,
    Start
};

struct VideoAnalyticsParameters {
    SkelderAnalyticsReferrer referrer;
    std::int32_t totalWatchedVideos = 0; // of this kind, by this player, with the one that starts
};

struct RewardedVideoFigures : VideoAnalyticsParameters {
    std::string productId; // what the player gets, and how much of it
    std::int32_t productQuantity = 0;
    // For ImpressionInfo only.
    bool isSuccess = false;
    std::int32_t timeHasPassedSeconds = 0;
    bool fillRate = false; // the next one is there
};

template <class T = NoVideoExtra> struct RewardedVideoAnalyticsParameters : RewardedVideoFigures {
    T extra{};

    // Offered at a place that the game has listed in an enumeration of its own.
    template <class Placement>
    static RewardedVideoAnalyticsParameters create(Placement enumValue, std::string extraId = "",
                                                   T extra = {}) {
        return {{{{std::string(enumName(enumValue)), std::move(extraId)}}}, std::move(extra)};
    }
    template <class Placement>
    static RewardedVideoAnalyticsParameters create(Placement enumValue, std::string productId,
                                                   std::int32_t amount, T extra = {}) {
        VideoAnalyticsParameters place{{std::string(enumName(enumValue)), ""}};
        return {{place, std::move(productId), amount}, std::move(extra)};
    }
};

template <class T = NoVideoExtra>
struct InterstitialVideoAnalyticsParameters : VideoAnalyticsParameters {
    T extra{};

    template <class Placement>
    static InterstitialVideoAnalyticsParameters create(Placement placement, T extra = {}) {
        return {{{std::string(enumName(placement)), ""}}, std::move(extra)};
    }
};

template <class T> class IRewardedVideoAnalytics {
public:
    virtual ~IRewardedVideoAnalytics() = default;
    virtual void logRewardedVideo(VideoAdAnalyticsEvent rewardedVideoEvent,
                                  const RewardedVideoAnalyticsParameters<T>& parameters) = 0;
};
template <class T> class IInterstitialVideoAnalytics {
public:
    virtual ~IInterstitialVideoAnalytics() = default;
    virtual void
    logInterstitialVideo(VideoAdAnalyticsEvent rewardedVideoEvent,
                         const InterstitialVideoAnalyticsParameters<T>& parameters) = 0;
};

// The game's analytics may come and go; without them a video runs all the same.
template <class T> class IRewardedVideoAnalyticsAccessor {
public:
    virtual ~IRewardedVideoAnalyticsAccessor() = default;
    virtual std::shared_ptr<IRewardedVideoAnalytics<T>> videoAnalytics() = 0;
};
template <class T> class IInterstitialVideoAnalyticsAccessor {
public:
    virtual ~IInterstitialVideoAnalyticsAccessor() = default;
    virtual std::shared_ptr<IInterstitialVideoAnalytics<T>> videoAnalytics() = 0;
};

} // namespace bootstrap
