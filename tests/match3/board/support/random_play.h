#pragma once

#include "board_game.h"

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace match3 {

// Plays random actions, mostly possible moves, on a board (see board_game.h) and returns a hash of
// everything that they planned. `beforeEach` runs before each action, when the board rests.
struct RandomPlay {
    std::vector<std::string> rows; // none: the level's JSON has its own board
    std::string level = "{}";      // more keys of the level's JSON
    std::uint64_t seed = 1;
    int actions = 500;
    std::function<void(BoardGame&)> beforeEach;

    std::uint64_t play() const;
};

} // namespace match3
