#pragma once

#include "framework/fwd.h"
#include "framework/json/json_object.h"
#include "framework/values/singleton.h"

namespace framework {

// The network that advertisements come from. There is none yet.
class RewardedAds : public Singleton<RewardedAds> {
public:
    void setConfig(const JSONObject& /*config*/) {}
    // Whether the game offers videos at all, and whether there is one now.
    bool isRewardedVideoEnabled() { return false; }
    bool canShowRewarded() { return false; }
};

} // namespace framework
