#pragma once

#include "engine/frame/task.h"
#include "game/fwd.h"

namespace game {

class ChooseLevelScene;

// The first evening on the fields. Each lesson goes on with what the one before has left there.
struct FieldLessons {
    static Task<bool> plant(ChooseLevelScene& hub);
    static Task<bool> speedUp(ChooseLevelScene& hub); // for nothing, and all fields at once
    static Task<bool> gather(ChooseLevelScene& hub);
};

} // namespace game
