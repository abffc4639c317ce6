#pragma once

#include "engine/frame/task.h"
#include "game/farm/completed_task.h"
#include "game/farm/fwd.h"

#include <vector>

namespace game {

// Of the book that WorldHolder has loaded.
std::vector<CompletedTask> tasksDoneAfterDay(int day);

// Loads the farm's files and takes the player so far.
Task<> goToFarmDay(int day);

// Also draws his farm.
void showFarmOnDay(WorldRenderer& map, int day);

} // namespace game
