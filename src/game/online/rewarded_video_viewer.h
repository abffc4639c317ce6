#pragma once

#include "framework/core/callbacks.h"
#include "game/fwd.h"

namespace game {

enum class RewardedVideoReferrer { Lives = 0, AdditionalMoves = 2, StartingBoosters = 4 };

// There are no videos yet, so none is ever watched.
struct RewardedVideoViewer {
    static void showVideoRoute(RewardedVideoReferrer, CallbackSuccess callback) { callback(false); }
    static void showVideoAndLoadNextRoute(RewardedVideoReferrer, CallbackSuccess callback) {
        callback(false);
    }
};

} // namespace game
