#pragma once

#include "engine/values/text.h"
#include "window/window.h"

struct GameOptions {
    engine::OptionalText server; // another one than the game's own on this machine
    bool isOffline = false;
    bool playsItself = false; // for watching: somebody else presses
    engine::WindowOptions window;
};

// The whole game, until the player closes its window.
int playGame(GameOptions options);
