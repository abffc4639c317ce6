#include "window/painted_canvas.h"

#include "engine/drawing/rasterise.h"
#include "engine/drawing/screen.h"

#include <SDL2/SDL.h>

#include <algorithm>

namespace engine {

Vec2 PaintedCanvas::size() const {
    int width = 0;
    int height = 0;
    SDL_GetWindowSizeInPixels(window(), &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

void PaintedCanvas::draw(const DrawList& list) {
    const std::vector<PixelArea>& changes = picture_.paint(list, screen().size);
    changed_.insert(changed_.end(), changes.begin(), changes.end());
}

void PaintedCanvas::showAgain() {
    changed_ = {{0, 0, picture_.image().width, picture_.image().height}};
}

void PaintedCanvas::show() {
    SDL_Surface* surface = changed_.empty() ? nullptr : SDL_GetWindowSurface(window());
    if (!surface) {
        return;
    }
    Image stretched;
    const Image* shown = &picture_.image();
    if (shown->width != surface->w || shown->height != surface->h) {
        stretched = stretchedTo(surface->w, surface->h);
        shown = &stretched;
        changed_ = {{0, 0, surface->w, surface->h}};
    }
    std::vector<SDL_Rect> places;
    for (const PixelArea& area : changed_) {
        SDL_Rect place{area.left, area.top, std::min(area.right, surface->w) - area.left,
                       std::min(area.bottom, surface->h) - area.top};
        if (place.w > 0 && place.h > 0) {
            SDL_ConvertPixels(place.w, place.h, SDL_PIXELFORMAT_RGBA32, shown->at(place.x, place.y),
                              shown->width * 4, surface->format->format,
                              static_cast<std::uint8_t*>(surface->pixels) +
                                  place.y * surface->pitch +
                                  place.x * surface->format->BytesPerPixel,
                              surface->pitch);
            places.push_back(place);
        }
    }
    SDL_UpdateWindowSurfaceRects(window(), places.data(), static_cast<int>(places.size()));
    changed_.clear();
}

Image PaintedCanvas::stretchedTo(int width, int height) const {
    Image whole(width, height);
    const Vec2 size{static_cast<float>(width), static_cast<float>(height)};
    inBands({{0, 0, width, height}}, [&](const PixelArea& band) {
        blacken(whole, band);
        rasterise(picture_.image(), {}, size, band, whole);
    });
    return whole;
}

Image PaintedCanvas::read() {
    auto [width, height] = size();
    return stretchedTo(static_cast<int>(width), static_cast<int>(height));
}

} // namespace engine
