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

void Canvas::Surface::make(SDL_Renderer* renderer, int columns, int rows) {
    free();
    texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, columns,
                                rows);
    if (!texture) {
        fail("No texture");
    }
    width = columns;
    height = rows;
}

void Canvas::Surface::take(const Texture& from, const Texture::Area& area) {
    SDL_Rect part{area.left, area.top, area.right - area.left,
                  std::min(area.bottom, filled) - area.top};
    if (part.h > 0) {
        int pitch = from.width() * 4;
        SDL_UpdateTexture(texture, &part,
                          from.pixels() + std::ptrdiff_t(part.y) * pitch + part.x * 4, pitch);
    }
}

void Canvas::Surface::free() {
    if (texture) {
        SDL_DestroyTexture(texture);
    }
    *this = {};
}

void Canvas::reserve(int width, int height, std::size_t count) {
    while (spares_.size() < count) {
        spares_.emplace_back().make(renderer_, width, height);
    }
    mostSpares_ = count;
    spareMemory_ = spares_.back().memory();
}

// Most textures are filled from the top as the game goes on, so their copies grow with them. Making a
// larger one takes as long as a frame: it is begun in a frame that brings nothing else, before it is
// needed, and filled in pieces.
const Canvas::Copy& Canvas::copyOf(const Texture& texture) {
    constexpr int step = 1024;
    constexpr int rowsAhead = 400;
    constexpr int rowsPerFrame = 512;
    Copy& copy = copies_[texture.id()];
    if (copy.lastFrame == frame_) {
        return copy;
    }
    copy.lastFrame = frame_;
    copy.original = texture.life();
    std::vector<Texture::Area> changed = texture.takeChanges();
    int used = texture.usedHeight();
    int height = std::min((used + step - 1) / step * step, texture.height());
    bool isLate = used > copy.shown.height;
    copy.grows |= copy.shown.texture && !changed.empty();
    if (isLate && used > copy.larger.height) {
        copy.larger.free();
        if (!spares_.empty() && spares_.back().width == texture.width() &&
            spares_.back().height >= used && spares_.back().height <= texture.height()) {
            copy.larger = spares_.back();
            spares_.pop_back();
        } else {
            copy.shown.free();
            copy.larger.make(renderer_, texture.width(), height);
        }
    } else if (copy.grows && changed.empty() && !copy.larger.texture &&
               used > copy.shown.height - rowsAhead && copy.shown.height < texture.height()) {
        height = std::min(copy.shown.height + step, texture.height());
        if (textureMemory() + std::size_t(texture.width()) * std::size_t(height) * 4 <
            bytesToKeep) {
            copy.larger.make(renderer_, texture.width(), height);
            return copy;
        }
    }
    for (const Texture::Area& area : changed) {
        copy.shown.take(texture, area);
        copy.larger.take(texture, area);
    }
    if (copy.larger.texture) {
        int top = copy.larger.filled;
        copy.larger.filled = isLate ? used : std::min(used, top + rowsPerFrame);
        copy.larger.take(texture, {0, top, texture.width(), copy.larger.filled});
        if (copy.larger.filled == used) {
            putAside(copy.shown);
            copy.shown = std::exchange(copy.larger, {});
            copy.shown.filled = copy.shown.height;
        }
    }
    return copy;
}

std::size_t Canvas::textureMemory() const {
    std::size_t bytes = 0;
    for (const Surface& spare : spares_) {
        bytes += spare.memory();
    }
    for (const auto& [id, copy] : copies_) {
        bytes += copy.shown.memory() + copy.larger.memory();
    }
    return bytes;
}

void Canvas::draw(const DrawList& list) {
    ++frame_;
    freeForgotten();
    if (screen().isHalved) {
        SDL_SetRenderTarget(renderer_, halvedTarget());
        drawCalls(list);
        SDL_SetRenderTarget(renderer_, nullptr);
        SDL_RenderCopy(renderer_, halved_, nullptr, nullptr);
    } else {
        drawCalls(list);
    }
    if (textureMemory() > bytesToKeep && !spares_.empty()) {
        spares_.back().free();
        spares_.pop_back();
    } else if (textureMemory() > bytesToKeep && !copies_.empty()) {
        auto oldest = std::min_element(copies_.begin(), copies_.end(), [](auto& a, auto& b) {
            return a.second.lastFrame < b.second.lastFrame;
        });
        if (oldest->second.lastFrame < frame_ - framesToKeep) {
            oldest->second.free();
            copies_.erase(oldest);
        }
    }
}

void Canvas::putAside(Surface& surface) {
    if (spares_.size() < mostSpares_ && surface.memory() == spareMemory_) {
        spares_.push_back(std::exchange(surface, {}));
        spares_.back().filled = 0;
    }
    surface.free();
}

// Before others are made, which can then have their place.
void Canvas::freeForgotten() {
    for (auto entry = copies_.begin(); entry != copies_.end();) {
        Copy& copy = entry->second;
        if (!copy.original.expired()) {
            ++entry;
            continue;
        }
        putAside(copy.shown);
        copy.free();
        entry = copies_.erase(entry);
    }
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
                static_cast<float>(call.texture->height()) / static_cast<float>(copy.shown.height);
            for (int i = 0; i < call.indexCount; ++i) {
                auto corner = static_cast<std::size_t>(indices[i]);
                Vec2 place = list.vertices()[corner].texture;
                places_[corner] = {place.x, place.y * stretch};
            }
            SDL_SetTextureBlendMode(copy.shown.texture, call.blend == Blend::Add
                                                            ? SDL_BLENDMODE_ADD
                                                            : SDL_BLENDMODE_BLEND);
            SDL_RenderGeometryRaw(
                renderer_, copy.shown.texture, &first.position.x, sizeof(DrawVertex),
                reinterpret_cast<const SDL_Color*>(&first.colour), sizeof(DrawVertex),
                &places_.front().x, sizeof(Vec2), static_cast<int>(list.vertices().size()), indices,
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
    for (auto& [id, copy] : copies_) {
        copy.free();
    }
    copies_.clear();
    for (Surface& spare : spares_) {
        spare.free();
    }
    spares_.clear();
    if (halved_) {
        SDL_DestroyTexture(std::exchange(halved_, nullptr));
    }
}

} // namespace engine
