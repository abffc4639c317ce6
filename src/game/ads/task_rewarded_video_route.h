#pragma once

#include "framework/signals/callbacks.h"
#include "game/ads/rewarded_video_viewer.h"
#include "game/scenes/fwd.h"

namespace game {

// A video for coins. Who has watched one may give up its coins for a second with more.
struct TaskRewardedVideoRoute {
    // Calls back once, when the player has his coins or there are none.
    static void startRewardedVideoRoute(RewardedVideoReferrer referrer, GameScene& scene,
                                        CallbackVoid callback);
};

} // namespace game
