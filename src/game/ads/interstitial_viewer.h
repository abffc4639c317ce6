#pragma once

#include "framework/signals/callbacks.h"
#include "game/fwd.h"

namespace game {

enum class InterstitialPlacement {
    ChooseLevelSceneLevelWin,
    ChooseLevelSceneEnter,
    EndLevelLoseRetry
};

// There are no advertisements between scenes yet.
struct InterstitialViewer {
    static void showInterstitial(InterstitialPlacement, CallbackSuccess callback) {
        callback(false);
    }
};

} // namespace game
