#pragma once

#include "engine/values/vector.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace engine {

// A picture that can be drawn into.
struct RenderTarget {
    // Answers true when it had to be made anew, and so shows nothing.
    bool fit(SDL_Renderer* renderer, Vec2 pixels);
    void free();

    SDL_Texture* texture = nullptr;
    Vec2 size;
};

} // namespace engine
