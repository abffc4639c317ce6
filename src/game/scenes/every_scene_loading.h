#pragma once

#include "game/fwd.h"

#include <string_view>

namespace game {

// What every change of scene does at its end.
struct EverySceneLoading {
    static LoadingTaskPtr getEverySceneLoadingTask(std::string_view sceneName);
    // The same once more for the first scene that the player can play in. Those who open it add this
    // to their lists; nothing is left to do once it has run.
    static LoadingTaskPtr getOnFirstLoadingFinishedTask();
};

} // namespace game
