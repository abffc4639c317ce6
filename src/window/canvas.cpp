#include "window/canvas.h"

#include "engine/drawing/draw_list.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/texture.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <stdexcept>

namespace engine {

namespace {

// For textures that aren't drawn. Making a large one anew takes longer than a frame, so they only go when
// there are many.
constexpr int framesToKeep = 600;
constexpr std::size_t bytesToKeep = 200'000'000;

[[noreturn]] void fail(const std::string& what) {
    throw std::runtime_error(what + ": " + SDL_GetError());
}

} // namespace

Canvas::Canvas(const std::string& title, int width, int height, bool hidden) {
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    Uint32 flags = hidden ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width,
                               height, flags);
    if (!window_) {
        fail("No window");
    }
    renderer_ = SDL_CreateRenderer(window_, -1, hidden ? 0 : SDL_RENDERER_PRESENTVSYNC);
    if (!renderer_) {
        SDL_DestroyWindow(window_);
        fail("Nothing to draw with");
    }
}

Canvas::~Canvas() {
    SDL_DestroyRenderer(renderer_); // and its textures
    SDL_DestroyWindow(window_);
}

Vec2 Canvas::size() const {
    int width = 0;
    int height = 0;
    SDL_GetRendererOutputSize(renderer_, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

// Most textures are filled from the top as the game goes on, so their copies grow with them.
const Canvas::Copy& Canvas::copyOf(const Texture& texture) {
    constexpr int step = 1024;
    Copy& copy = copies_[texture.id()];
    std::vector<Texture::Area> changed = texture.takeChanges();
    if (texture.usedHeight() > copy.height) {
        if (copy.texture) {
            SDL_DestroyTexture(copy.texture);
        }
        copy.height = std::min((texture.usedHeight() + step - 1) / step * step, texture.height());
        copy.texture = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32,
                                         SDL_TEXTUREACCESS_STATIC, texture.width(), copy.height);
        if (!copy.texture) {
            copies_.erase(texture.id());
            fail("No texture");
        }
        copy.original = texture.life();
        changed = {{0, 0, texture.width(), texture.usedHeight()}};
    }
    for (const Texture::Area& area : changed) {
        SDL_Rect part{area.left, area.top, area.right - area.left, area.bottom - area.top};
        int pitch = texture.width() * 4;
        SDL_UpdateTexture(copy.texture, &part,
                          texture.pixels() + std::ptrdiff_t(part.y) * pitch + part.x * 4, pitch);
    }
    copy.lastFrame = frame_;
    return copy;
}

std::size_t Canvas::textureMemory() const {
    std::size_t bytes = 0;
    for (const auto& [id, copy] : copies_) {
        int width = 0;
        SDL_QueryTexture(copy.texture, nullptr, nullptr, &width, nullptr);
        bytes += std::size_t(width) * std::size_t(copy.height) * 4;
    }
    return bytes;
}

void Canvas::draw(const DrawList& list) {
    ++frame_;
    if (screen().isHalved) {
        SDL_SetRenderTarget(renderer_, halvedTarget());
        drawCalls(list);
        SDL_SetRenderTarget(renderer_, nullptr);
        SDL_RenderCopy(renderer_, halved_, nullptr, nullptr);
    } else {
        drawCalls(list);
    }
    bool isMuch = textureMemory() > bytesToKeep;
    std::erase_if(copies_, [&](const auto& entry) {
        bool mustGo = entry.second.original.expired() ||
                      (isMuch && entry.second.lastFrame < frame_ - framesToKeep);
        if (mustGo) {
            SDL_DestroyTexture(entry.second.texture);
        }
        return mustGo;
    });
}

SDL_Texture* Canvas::halvedTarget() {
    int width = 0;
    int height = 0;
    if (halved_) {
        SDL_QueryTexture(halved_, nullptr, nullptr, &width, &height);
    }
    Vec2 size = screen().size;
    if (Vec2{static_cast<float>(width), static_cast<float>(height)} != size) {
        if (halved_) {
            SDL_DestroyTexture(halved_);
        }
        halved_ = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET,
                                    static_cast<int>(size.x), static_cast<int>(size.y));
        if (!halved_) {
            fail("No texture to draw into");
        }
    }
    return halved_;
}

void Canvas::drawCalls(const DrawList& list) {
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    SDL_RenderClear(renderer_);
    if (!list.calls().empty()) {
        const DrawVertex& first = list.vertices().front();
        places_.resize(list.vertices().size());
        for (const DrawList::Call& call : list.calls()) {
            const Copy& copy = copyOf(*call.texture);
            const int* indices = list.indices().data() + call.firstIndex;
            float stretch =
                static_cast<float>(call.texture->height()) / static_cast<float>(copy.height);
            for (int i = 0; i < call.indexCount; ++i) {
                auto corner = static_cast<std::size_t>(indices[i]);
                Vec2 place = list.vertices()[corner].texture;
                places_[corner] = {place.x, place.y * stretch};
            }
            SDL_SetTextureBlendMode(copy.texture, call.blend == Blend::Add ? SDL_BLENDMODE_ADD
                                                                           : SDL_BLENDMODE_BLEND);
            SDL_RenderGeometryRaw(renderer_, copy.texture, &first.position.x, sizeof(DrawVertex),
                                  reinterpret_cast<const SDL_Color*>(&first.colour),
                                  sizeof(DrawVertex), &places_.front().x, sizeof(Vec2),
                                  static_cast<int>(list.vertices().size()), indices,
                                  call.indexCount, sizeof(int));
        }
    }
}

void Canvas::show() { SDL_RenderPresent(renderer_); }

Image Canvas::read() const {
    Vec2 pixels = size();
    Image image(static_cast<int>(pixels.x), static_cast<int>(pixels.y));
    if (SDL_RenderReadPixels(renderer_, nullptr, SDL_PIXELFORMAT_RGBA32, image.pixels.data(),
                             image.width * 4) != 0) {
        fail("The picture can't be read back");
    }
    return image;
}

void Canvas::forgetTextures() {
    for (const auto& [id, copy] : copies_) {
        SDL_DestroyTexture(copy.texture);
    }
    copies_.clear();
    if (halved_) {
        SDL_DestroyTexture(std::exchange(halved_, nullptr));
    }
}

} // namespace engine
