#pragma once

#include "framework/core/json_object.h"
#include "framework/core/singleton.h"
#include "game/fwd.h"

namespace game {

// The network that advertisements come from. There is none yet.
class RewardedAds : public Singleton<RewardedAds> {
public:
    void setConfig(const JSONObject& /*config*/) {}
    bool canShowRewarded() { return false; }
};

} // namespace game
