#include "window/canvas.h"

#include "window/card_canvas.h"
#include "window/painted_canvas.h"

#include <SDL2/SDL.h>

#include <filesystem>
#include <stdexcept>
#include <string_view>

namespace engine {

namespace {

// Asking OpenGL takes a third of a second and 70 MB where there is none.
bool mayHaveCard() {
#ifdef __linux__
    for (const char* device : {"/dev/dri", "/dev/nvidiactl", "/dev/dxg"}) {
        if (std::filesystem::exists(device)) {
            return true;
        }
    }
    return false;
#else
    return true;
#endif
}

} // namespace

void Canvas::Close::operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
void Canvas::Close::operator()(SDL_Renderer* renderer) const { SDL_DestroyRenderer(renderer); }

std::unique_ptr<Canvas> openCanvas(const std::string& title, int width, int height, bool hidden) {
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION,
                "0"); // or what the processor draws goes through OpenGL
    Canvas::Window window(SDL_CreateWindow(
        title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
        hidden ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI));
    if (!window) {
        throw std::runtime_error(std::string("No window: ") + SDL_GetError());
    }
    if (!hidden && mayHaveCard()) {
        Canvas::Renderer renderer(SDL_CreateRenderer(window.get(), -1, SDL_RENDERER_PRESENTVSYNC));
        if (renderer && CardCanvas::isCard(*renderer)) {
            return std::make_unique<CardCanvas>(std::move(window), std::move(renderer));
        }
    }
    return std::make_unique<PaintedCanvas>(std::move(window));
}

} // namespace engine
