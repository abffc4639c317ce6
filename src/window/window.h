#pragma once

#include "window/window_options.h"

#include <functional>

namespace engine {

// Plays until the player closes the window. `start` is called once everything is ready for it.
// Answers what the program should return.
int runInWindow(const WindowOptions& options, const std::function<void()>& start);

} // namespace engine
