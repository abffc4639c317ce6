#pragma once

#include "framework/signals/callbacks.h"
#include "game/fwd.h"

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

// There are no videos yet, so none is ever watched.
struct RewardedVideoViewer {
    static void showVideoRoute(RewardedVideoReferrer, CallbackSuccess callback) { callback(false); }
    static void showVideoAndLoadNextRoute(RewardedVideoReferrer, CallbackSuccess callback) {
        callback(false);
    }
};

} // namespace game
