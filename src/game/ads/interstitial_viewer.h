#pragma once

#include "framework/signals/callbacks.h"
#include "game/fwd.h"

#include <cstdint>

namespace game {

// Where an advertisement may come between two scenes.
enum class InterstitialPlacement {
    ChooseLevelSceneLevelWin,
    ChooseLevelSceneEnter,
    EndLevelLoseRetry
};

// Shows an advertisement that nobody has asked for, and covers the scene meanwhile. The callback gets
// whether it ran to its end.
struct InterstitialViewer {
    // Only if it is time for one; otherwise it answers at once.
    static void showInterstitial(InterstitialPlacement placement, CallbackSuccess callback);
    static void showInterstitialRoute(CallbackSuccess callback);

    // When the last one ended since the game was started, or 0.
    static std::int64_t lastInterstitialTimeMs();
};

} // namespace game
