#pragma once

#include "engine/drawing/image.h"
#include "engine/values/vector.h"

#include <cstddef>
#include <memory>
#include <string>
#include <utility>

struct SDL_Renderer;
struct SDL_Window;

namespace engine {

class DrawList;

// A window, and what draws into it: a graphics card where there is one, and else the processor.
class Canvas {
public:
    struct Close {
        void operator()(SDL_Window* window) const;
        void operator()(SDL_Renderer* renderer) const;
    };
    using Window = std::unique_ptr<SDL_Window, Close>;
    using Renderer = std::unique_ptr<SDL_Renderer, Close>;

    virtual ~Canvas() = default;

    SDL_Window* window() const { return window_.get(); }
    virtual Vec2 size() const = 0; // in pixels
    // The list counts in pixels of the screen, which may be fewer: then they are stretched.
    virtual void draw(const DrawList& list) = 0;
    // Nothing happens when nothing has changed.
    virtual void show() = 0;
    virtual void showAgain() = 0; // the system has lost what was shown
    virtual Image read() = 0;

    // For cards only: makes room for so many textures of that size, which later would hold up a frame.
    virtual void reserve(int, int, std::size_t) {}
    virtual void forgetTextures() {} // the card has lost everything

protected:
    explicit Canvas(Window window) : window_(std::move(window)) {}

private:
    Window window_;
};

// Hidden windows are for pictures that must come out the same everywhere, so the processor draws them.
std::unique_ptr<Canvas> openCanvas(const std::string& title, int width, int height, bool hidden);

} // namespace engine
