#pragma once

#include "engine/values/vector.h"

union SDL_Event;
struct SDL_WindowEvent;

namespace engine {

class Canvas;

// Turns the system's events into the game's.
class EventPump {
public:
    explicit EventPump(Canvas& canvas) : canvas_(canvas) {}

    // Answers false when the player wants to leave.
    bool pump();
    bool isPaused() const { return paused_; }
    void pause(bool paused);

private:
    void take(const SDL_Event& event);
    void takeWindowEvent(const SDL_WindowEvent& event);
    Vec2 toPixels(int x, int y) const;

    Canvas& canvas_;
    bool paused_ = false;
};

} // namespace engine
