#include "window/card_canvas.h"

#include "engine/drawing/draw_list.h"
#include "engine/drawing/screen.h"

#include <SDL2/SDL.h>

#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

bool CardCanvas::isCard(SDL_Renderer& renderer) {
    SDL_RendererInfo info{};
    if (SDL_GetRendererInfo(&renderer, &info) != 0 || (info.flags & SDL_RENDERER_SOFTWARE) != 0) {
        return false;
    }
    constexpr unsigned int nameOfRenderer = 0x1F01;
    using NameOf = const char* (*)(unsigned int);
    auto nameOf = reinterpret_cast<NameOf>(SDL_GL_GetProcAddress("glGetString"));
    const char* name = nameOf ? nameOf(nameOfRenderer) : nullptr;
    std::string_view found = name ? name : "";
    return found.find("llvmpipe") == found.npos && found.find("softpipe") == found.npos;
}

CardCanvas::CardCanvas(Window window, Renderer renderer)
    : Canvas(std::move(window)), renderer_(std::move(renderer)), copies_(renderer_.get()) {
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear"); // of all textures from now on
}

Vec2 CardCanvas::size() const {
    int width = 0;
    int height = 0;
    SDL_GetRendererOutputSize(renderer_.get(), &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

void CardCanvas::draw(const DrawList& list) {
    copies_.beginFrame();
    if (screen().isHalved) {
        fitHalved(screen().size);
    } else {
        halved_.reset();
    }
    SDL_SetRenderTarget(renderer_.get(), halved_.get());
    SDL_SetRenderDrawColor(renderer_.get(), 0, 0, 0, 255);
    SDL_RenderClear(renderer_.get());
    if (!list.calls().empty()) {
        drawCalls(list);
    }
    if (halved_) {
        SDL_SetRenderTarget(renderer_.get(), nullptr);
        SDL_RenderCopy(renderer_.get(), halved_.get(), nullptr, nullptr);
    }
    copies_.endFrame();
}

void CardCanvas::fitHalved(Vec2 size) {
    if (!halved_ || std::exchange(halvedSize_, size) != size) {
        halved_.reset(SDL_CreateTexture(renderer_.get(), SDL_PIXELFORMAT_RGBA32,
                                        SDL_TEXTUREACCESS_TARGET, static_cast<int>(size.x),
                                        static_cast<int>(size.y)));
        halvedSize_ = size;
    }
}

void CardCanvas::drawCalls(const DrawList& list) {
    joined_.join(list, screen().size);
    const DrawVertex& first = list.vertices().front();
    places_.resize(list.vertices().size());
    for (const DrawList::Call& call : joined_.calls()) {
        const TextureCopies::Surface& copy = copies_.of(*call.texture);
        const int* indices = joined_.indices().data() + call.firstIndex;
        // The copy lacks the lower part of a texture as long as it is empty.
        float stretch =
            static_cast<float>(call.texture->height()) / static_cast<float>(copy.height);
        for (int i = 0; i < call.indexCount; ++i) {
            auto corner = static_cast<std::size_t>(indices[i]);
            Vec2 place = list.vertices()[corner].texture;
            places_[corner] = {place.x, place.y * stretch};
        }
        SDL_SetTextureBlendMode(copy.texture, SDL_BLENDMODE_BLEND);
        SDL_RenderGeometryRaw(renderer_.get(), copy.texture, &first.position.x, sizeof(DrawVertex),
                              reinterpret_cast<const SDL_Color*>(&first.colour), sizeof(DrawVertex),
                              &places_.front().x, sizeof(Vec2),
                              static_cast<int>(list.vertices().size()), indices, call.indexCount,
                              sizeof(int));
    }
}

void CardCanvas::show() { SDL_RenderPresent(renderer_.get()); }

Image CardCanvas::read() {
    Vec2 pixels = size();
    Image image(static_cast<int>(pixels.x), static_cast<int>(pixels.y));
    if (SDL_RenderReadPixels(renderer_.get(), nullptr, SDL_PIXELFORMAT_RGBA32, image.pixels.data(),
                             image.width * 4) != 0) {
        throw std::runtime_error(std::string("The picture can't be read back: ") + SDL_GetError());
    }
    return image;
}

void CardCanvas::forgetTextures() {
    copies_.forget();
    halved_.reset();
}

void CardCanvas::Free::operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }

} // namespace engine
