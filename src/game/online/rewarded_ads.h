#pragma once

#include "framework/core/json_object.h"
#include "framework/core/singleton.h"
#include "game/fwd.h"

namespace game {

// The network that advertisements come from. There is none yet.
class RewardedAds : public Singleton<RewardedAds> {
public:
    void setConfig(const JSONObject& /*config*/) {}
    // Whether the game offers videos at all, and whether there is one now.
    bool isRewardedVideoEnabled() { return false; }
    bool canShowRewarded() { return false; }
};

} // namespace game
