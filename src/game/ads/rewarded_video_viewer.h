#pragma once

#include "framework/signals/callbacks.h"
#include "game/fwd.h"

#include <cstdint>

namespace game {

// Where a video is offered. Analytics get these names.
enum class RewardedVideoReferrer {
    Lives,
    Task,
    AdditionalMoves,
    DailyBonus,
    StartingBoosters,
    MultipleRewardedVideo,
    BuyCoinsFreeVideo,
    MapDecor
};

// Shows a video that is watched for a reward, and covers the scene meanwhile. The callback gets whether
// it was watched to its end; whoever offers the video gives the reward.
struct RewardedVideoViewer {
    static void showVideoRoute(RewardedVideoReferrer referrer, CallbackSuccess callback);
    // For offers that come back at once: the scene stays covered until there is another video, or some
    // seconds have passed. The reward needn't wait for that: `give` comes right after a watched video.
    static void showVideoAndLoadNextRoute(RewardedVideoReferrer referrer, CallbackVoid give,
                                          CallbackSuccess callback);

    // When a video was last watched to its end since the game was started, or 0.
    static std::int64_t lastRewardedTimeMs();
};

} // namespace game
