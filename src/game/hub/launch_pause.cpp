#include "game/hub/launch_pause.h"

#include "game/player/api.h"
#include "game/player/player.h"

namespace game {

bool isPauseOver(std::span<const LaunchPause> pauses, int shown, bool isDone) {
    int launch = Api::Instance().currentPlayer().launch;
    for (const LaunchPause& pause : pauses) {
        if (launch < pause.launchesBelow) {
            return shown == 0 || launch - shown > (isDone ? pause.done : pause.notDone);
        }
    }
    return shown == 0;
}

} // namespace game
