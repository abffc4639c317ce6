#pragma once

#include "engine/frame/task.h"
#include "game/farm/completed_task.h"
#include "game/farm/fwd.h"

#include <vector>

namespace game {

class SerAllTasks;

// The tasks of a player who has just finished that day of the quest line; of each choice of decor he
// took the first, or another `look` up to 3. Without a book, WorldHolder must have been loaded.
std::vector<CompletedTask> tasksDoneAfterDay(const SerAllTasks& book, int day, int look = 1);
std::vector<CompletedTask> tasksDoneAfterDay(int day);

// Loads the farm's files and takes the player so far.
Task<> goToFarmDay(int day);

// Also draws his farm.
void showFarmOnDay(WorldRenderer& map, int day);

} // namespace game
