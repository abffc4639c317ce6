#pragma once

namespace engine {

class Canvas;
class ScriptedClock;
struct WindowOptions;

// Plays without anybody watching, and writes down what was to be seen: the last frame, or a strip.
void takePicture(const WindowOptions& options, Canvas& canvas, ScriptedClock& clock);

} // namespace engine
