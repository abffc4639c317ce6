#pragma once

#include "game/devtools/player/finger_move.h"

#include <optional>

namespace game {

// What somebody who lives from his farm does next with his finger, on the map or in the building that he
// has opened. Nothing when all of it needs its time: then he may do something else.
//
// He knows what there is to do, and makes and grows what he has least of. But he must find it on the
// screen, and whatever lies in his way stops him.
std::optional<FingerMove> nextFarmChore();

} // namespace game
