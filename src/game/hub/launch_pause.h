#pragma once

#include "game/player/api.h"
#include "game/player/player.h"

#include <span>

namespace game {

// How many launches must lie between two questions of one kind. A table has a row for each range of the
// launches so far.
struct LaunchPause {
    int launchesBelow;
    int notDone; // the player hasn't done yet what he was asked for
    int done;
};

// `shown` is the launch of the last question, 0 for none.
inline bool isPauseOver(std::span<const LaunchPause> pauses, int shown, bool isDone) {
    int launch = Api::Instance().currentPlayer().launch;
    for (const LaunchPause& pause : pauses) {
        if (launch < pause.launchesBelow) {
            return shown == 0 || launch - shown > (isDone ? pause.done : pause.notDone);
        }
    }
    return shown == 0;
}

} // namespace game
