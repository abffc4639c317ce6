#pragma once

#include "game/farm/completed_task.h"
#include "game/fwd.h"

#include <vector>

namespace game {

// The tasks of a player who has just finished that day of the quest line; of each choice of decor he
// took the first. WorldHolder must have been loaded.
std::vector<CompletedTask> tasksDoneAfterDay(int day);

// Loads the farm's files and draws the farm of a player who has got so far.
void showFarmOnDay(WorldRenderer& map, int day);

} // namespace game
