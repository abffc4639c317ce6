#pragma once

#include "engine/frame/task.h"
#include "game/fwd.h"

namespace game {

class ChooseLevelScene;
class FactoryPopUp;

// How the mill is explained: on the map when it stands, and inside as things come up.
struct FactoryLessons {
    static Task<bool> showMill(ChooseLevelScene& hub);
    static void accompany(FactoryPopUp& popUp, int factoryId);
};

} // namespace game
