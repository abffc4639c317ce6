#pragma once

#include "engine/frame/task.h"
#include "game/farm/fwd.h"

#include <string>

namespace game {

class BuildingBase;
class ChooseLevelScene;

// Shows the player a building of the farm, and waits until he has opened what lies behind it. False when
// he would rather not, or when the farm has none, which the log then tells by its name.
Task<bool> leadToBuilding(ChooseLevelScene& hub, const char* name, BuildingBase* building,
                          std::string text);

} // namespace game
