#pragma once

#include "bootstrap/host/game_api.h"

namespace bootstrap {

// What the services of this library get from the game.
struct SkelderFeatures {
    SkelderGameApiPtr api;
};

// The steps by which a game loads them, after its login:
//
//     loading->addTask(SkelderLoading::getLoadingTask({api}));
struct SkelderLoading {
    // The player's counters, which everything else relies on.
    static LoadingTaskV2Ptr getLoadingTask(SkelderFeatures features);
    static void restart() {}
};

} // namespace bootstrap
