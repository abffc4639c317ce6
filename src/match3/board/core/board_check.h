#pragma once

#include "match3/fwd.h"

#include <string>

namespace match3 {

// What is wrong with a board that should be at rest, or nothing. Asks the stages themselves: no
// piece can move, nothing matches, no piece stands in two cells or outside the board, no count is
// negative. Tests and debug builds ask after each action.
std::string findBoardFault(ShuffleMatch3Core& core);

} // namespace match3
