#pragma once

#include "framework/signals/callbacks.h"
#include "framework/signals/signals.h"
#include "game/fwd.h"

namespace game {

// Nobody plays, and nothing is sent to the server, before the player has agreed to the terms. The
// device remembers that he has.
struct EnsureTermsOfServiceRoute {
    static LoadingTaskPtr showConsentLoadingTask();
    static void startRoute(CallbackVoid callback);
    static bool hasConsent();
    static void saveConsent();
    static SignalVoid& signalOnTermsApproved(); // whenever the consent is saved
};

} // namespace game
