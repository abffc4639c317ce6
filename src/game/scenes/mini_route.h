#pragma once

#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

#include <utility>

namespace game {

// What the steps of one run tell each other.
struct MiniRouteParams {
    // Set by whoever starts the run.
    bool freshStart = false; // no run of the hub has been completed since the game was started
    bool hasJustWonLevel = false;

    // Set by the steps that showed something, so that a later one holds back.
    bool rateGamePopUpWasJustShown = false;
    bool likePopUpWasJustShown = false;
    bool inviteFriendsPopUpWasJustShown = false;
    bool dailyBonusWasJustShown = false;

    // True for the first who asks in this run.
    bool tryShowPromo() { return !std::exchange(promoShown_, true); }

private:
    bool promoShown_ = false;
};

// A step of a flow on the screen. It shows what it has to show and calls `callback` when that is
// over: later, or at once when there is nothing. A step that needs the hub takes any other scene as
// a reason to show nothing.
using MiniRoute = Delegate<GameScene&, MiniRouteParams&, CallbackVoid>;
using Route = Delegate<GameScene&, CallbackVoid>;

} // namespace game
