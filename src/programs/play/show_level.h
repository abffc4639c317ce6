#pragma once

#include "window/window.h"

#include <optional>
#include <string>

// A level by itself, without the game around it. It begins anew whenever it is over.
struct ShowOptions {
    engine::WindowOptions window;
    std::string level;      // the number of a shipped one, or a file
    bool isWatched = false; // while the solver plays it
    int seed = 1;
    // What happens first, and a strip shows: "3,4 3,5" for a swap, "Bomb 3,4" for a booster, or "best".
    std::string action;
};

int showLevel(ShowOptions options);
