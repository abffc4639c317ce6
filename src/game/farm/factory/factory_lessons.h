#pragma once

#include "engine/frame/task.h"
#include "game/fwd.h"

namespace game {

class ChooseLevelScene;
class FactoryPopUp;

// How the mill is explained: on the map when it stands, and inside as things come up.
struct FactoryLessons {
    // Under this the device keeps how many of those inside he has had.
    static constexpr const char* STORAGE_KEY_FACTORY_TUTORIAL_STEP = "factoryTutorialStep";

    static Task<bool> showMill(ChooseLevelScene& hub);
    static void accompany(FactoryPopUp& popUp, int factoryId);
};

} // namespace game
