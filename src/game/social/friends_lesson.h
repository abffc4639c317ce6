#pragma once

#include "engine/frame/task.h"
#include "game/fwd.h"

namespace game {

class ChooseLevelScene;

// Where friends are found, and that something can be done for them. False when he would rather not, and
// when there is nobody to show.
Task<bool> showFriends(ChooseLevelScene& hub);

} // namespace game
