#include "game/videos/interstitial_policy.h"

#include "framework/time/time_utils.h"

#include <algorithm>

namespace game {

bool TimeSinceLastAdInterstitialPolicy::canShow(InterstitialPlacement /*placement*/) const {
    return TimeUtilsMS::Now() - InterstitialViewer::lastInterstitialTimeMs() > minTimeBetweenMs_;
}

bool AnyConditionInterstitialPolicy::canShow(InterstitialPlacement placement) const {
    return std::ranges::any_of(policies_,
                               [&](const auto& policy) { return policy->canShow(placement); });
}

} // namespace game
