#pragma once

#include "engine/drawing/texture.h"
#include "engine/values/vector.h"

#include <algorithm>
#include <cmath>

struct SDL_Rect;
struct SDL_Renderer;
struct SDL_Texture;

namespace engine {

// A picture that can be drawn into. What shows a moving view wraps around in it, so that nothing has ever
// to be copied to another place.
struct RenderTarget {
    using Area = Texture::Area;

    // Answers true when it had to be made anew, and so shows nothing.
    bool fit(SDL_Renderer* renderer, Vec2 pixels);
    void free();
    Area whole() const { return {0, 0, static_cast<int>(size.x), static_cast<int>(size.y)}; }
    // Calls `each` with the parts of an area of the view that lie in one piece here, and how much further
    // right and down that is.
    template <class Each> void eachPiece(const Area& area, Vec2 view, Each each) const {
        auto wrapped = [](float place, float all) {
            float rest = std::fmod(std::floor(place), all);
            return static_cast<int>(rest < 0 ? rest + all : rest);
        };
        for (int top = area.top; top < area.bottom;) {
            int y = wrapped(static_cast<float>(top) - view.y, size.y);
            int bottom = std::min(area.bottom, top + whole().bottom - y);
            for (int left = area.left; left < area.right;) {
                int x = wrapped(static_cast<float>(left) - view.x, size.x);
                int right = std::min(area.right, left + whole().right - x);
                each(Area{left, top, right, bottom}, x - left, y - top);
                left = right;
            }
            top = bottom;
        }
    }

    SDL_Texture* texture = nullptr;
    Vec2 size;
};

SDL_Rect toSdl(const Texture::Area& area, int movedX = 0, int movedY = 0);

} // namespace engine
