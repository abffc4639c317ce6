#pragma once

#include "bootstrap/fwd.h"

#include <string>
#include <utility>

namespace bootstrap {

struct NoVideoExtra;
template <class T> struct RewardedVideoAnalyticsParameters;

// Where in the game a video was offered, for the analytics.
struct SkelderAnalyticsReferrer {
    std::string referrer;
    std::string extraId;

    // What a rewarded video takes, from the place on: `create(Placement::DailyGift, "carrots", 5)`.
    template <class T = NoVideoExtra, class... Offer>
    static RewardedVideoAnalyticsParameters<T> create(Offer&&... offer) {
        return RewardedVideoAnalyticsParameters<T>::create(std::forward<Offer>(offer)...);
    }
};

} // namespace bootstrap
