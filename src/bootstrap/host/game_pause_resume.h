#pragma once

#include "bootstrap/fwd.h"
#include "framework/signals/subjects.h"

namespace bootstrap {

// The game went to the background, or has returned from it. They are heard once a BackendTimeManager
// was started, whose own answers about the pause are right by then.
struct GamePauseResume {
    static Subject<>& onGamePause();
    static Subject<>& onGameResume();
};

} // namespace bootstrap
