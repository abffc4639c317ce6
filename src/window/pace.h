#pragma once

namespace engine {

// Waits until the next frame is due, after one that began at this time.
void waitForNextFrame(double begun);

} // namespace engine
