#pragma once

#include "match3/fwd.h"

#include <string>

namespace match3 {

// A piece as boards are drawn in tests (see board_game.h); `#` for a feature's.
std::string pieceText(const Fruit& piece);

// A timeline record as "start+duration State (x y) what else matters".
std::string recordText(const StateChange& record);

} // namespace match3
