#pragma once

#include "game/fwd.h"

#include <string>

namespace game {

// The board in a terminal's colours, the top row first. Pieces are dots, lines and stars, cells
// behind an obstacle are hatched, and what lies under a piece is underlined.
std::string boardText(const ShuffleMatch3Core& game);

// The aims and what is left of them, in one line.
std::string aimsText(const ShuffleMatch3Core& game);

} // namespace game
