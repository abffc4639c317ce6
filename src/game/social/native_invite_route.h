#pragma once

#include "framework/signals/callbacks.h"
#include "game/analytics/analytics_manager.h"

namespace game {

// Invites somebody by whatever app the player likes: the phone's share sheet gets a text with the
// player's own link.
struct NativeInviteRoute {
    static bool isAvailable(); // if not, nothing leads here
    // Calls back once the link is known. What becomes of it on the sheet nobody learns.
    static void start(AnalyticsManager::InviteReferrer referrer, CallbackVoid callback);
};

} // namespace game
