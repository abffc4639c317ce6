#pragma once

#include <functional>

namespace engine {

// For what may be needed later: the pool does it whenever nobody waits for its other work.
void runInSpareTime(std::function<void()> work);

} // namespace engine
