#include "window/render_target.h"

#include <SDL2/SDL.h>

#include <stdexcept>
#include <string>

namespace engine {

bool RenderTarget::fit(SDL_Renderer* renderer, Vec2 pixels) {
    if (texture && size == pixels) {
        return false;
    }
    free();
    texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET,
                                static_cast<int>(pixels.x), static_cast<int>(pixels.y));
    if (!texture) {
        throw std::runtime_error(std::string("No texture to draw into: ") + SDL_GetError());
    }
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_NONE);
    size = pixels;
    return true;
}

void RenderTarget::free() {
    if (texture) {
        SDL_DestroyTexture(texture);
    }
    *this = {};
}

SDL_Rect toSdl(const Texture::Area& area, int movedX, int movedY) {
    return {area.left + movedX, area.top + movedY, area.right - area.left, area.bottom - area.top};
}

} // namespace engine
