#pragma once

#include "framework/fwd.h"
#include "game/fwd.h"

#include <string>

namespace game {

// Leads from the start of the process to the first scene. ApiAuth puts the steps in their order.
struct LoadGame {
    static void loadGame();

    // What lasts as long as the process: the tables of icons. Once.
    static LoadingTaskPtr getPrefabLoadingTask();
    // Makes everything ready that follows the player's record. After each login.
    static LoadingTaskPtr getInitGameTask();
    static LoadingTaskPtr getPostConsentTask();
    // Chosen by the record that the login brought.
    static LoadingTaskPtr getOpenFirstSceneTask();

    // True from the end of the first login on.
    static bool IsGameReady();
    static std::string getGameVersion();
};

} // namespace game
