#pragma once

#include "framework/fwd.h"

namespace framework {

// As long as one lives, a loading waits for the player and not for the machine: he reads the terms, say.
class PlayersTurn {
public:
    PlayersTurn();
    ~PlayersTurn();
    PlayersTurn(const PlayersTurn&) = delete;
    PlayersTurn& operator=(const PlayersTurn&) = delete;

    static bool isNow();
    static double secondsSoFar(); // of all that have ended
};

} // namespace framework
