#pragma once

#include <functional>
#include <string>

namespace engine {

struct WindowOptions {
    std::string title;
    int width = 1280;
    int height = 720;
    // With a file here nobody needs to watch: the game plays so many frames of a sixtieth second
    // without a display, writes its picture there and ends.
    std::string screenshot;
    int frames = 60;
    // With a number here the picture shows how something moves: every so many frames, side by side,
    // from the first to the last frame in which `isFilming` answers true.
    int strip = 0;
    std::function<bool()> isFilming = [] { return true; };
    // With a number here the log names each frame that took as many milliseconds or more, and what
    // took them.
    int slowFrame = 0;
};

// Takes --screenshot FILE, --frames N, --strip N, --slow-frame N and --size WIDTHxHEIGHT out of a
// program's arguments. Throws std::invalid_argument for a wrong value.
WindowOptions takeWindowOptions(int& argc, char** argv);

} // namespace engine
