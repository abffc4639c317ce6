#pragma once

#include "engine/drawing/joined_calls.h"
#include "engine/drawing/texture.h"

#include <vector>

struct SDL_Renderer;
struct SDL_Vertex;

namespace engine {

class DrawList;
class TextureCopies;

// Draws triangles into the window, or into the picture that is the renderer's target.
class Brush {
public:
    Brush(SDL_Renderer* renderer, TextureCopies& copies);
    ~Brush();

    void drawAll(const DrawList& list, Vec2 size);
    // Of these calls only what may be seen in a part of the picture, and all of that moved.
    void draw(const DrawList& list, std::size_t firstCall, std::size_t endCall,
              const Texture::Area& part, Vec2 moved = {});

private:
    SDL_Renderer* renderer_;
    TextureCopies& copies_;
    JoinedCalls joined_;
    std::vector<Vec2> places_; // in the copies, of the corners that are drawn
    std::vector<SDL_Vertex> corners_;
};

} // namespace engine
