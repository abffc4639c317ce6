#pragma once

#include "engine/values/text.h"
#include "window/window.h"

#include <string>

struct GameOptions {
    engine::OptionalText server; // another one than the game's own on this machine
    bool isOffline = false;
    std::string dataFolder;   // whose game it is; empty for the user's own
    bool playsItself = false; // for watching: somebody else presses
    bool pretends = false;    // that there are a store and videos
    std::string address;      // that the player has opened, like "tillowmere://…"
    engine::WindowOptions window;
};

// The whole game, until the player closes its window.
int playGame(GameOptions options);
