#include "window/texture_copies.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <stdexcept>
#include <string>
#include <utility>

namespace engine {

namespace {

// For textures that aren't drawn. Making a large one anew takes longer than a frame, so they only go when
// there are many.
constexpr int framesToKeep = 600;
constexpr std::size_t bytesToKeep = 200'000'000;

} // namespace

void TextureCopies::Surface::make(SDL_Renderer* renderer, int columns, int rows) {
    free();
    texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, columns,
                                rows);
    if (!texture) {
        throw std::runtime_error(std::string("No texture: ") + SDL_GetError());
    }
    width = columns;
    height = rows;
}

void TextureCopies::Surface::take(const Texture& from, const PixelArea& area) {
    SDL_Rect part{area.left, area.top, area.right - area.left,
                  std::min(area.bottom, filled) - area.top};
    if (part.h > 0) {
        int pitch = from.width() * 4;
        SDL_UpdateTexture(texture, &part,
                          from.pixels() + std::ptrdiff_t(part.y) * pitch + part.x * 4, pitch);
    }
}

void TextureCopies::Surface::free() {
    if (texture) {
        SDL_DestroyTexture(texture);
    }
    *this = {};
}

void TextureCopies::reserve(int width, int height, std::size_t count) {
    while (spares_.size() < count) {
        spares_.emplace_back().make(renderer_, width, height);
    }
    mostSpares_ = count;
    spareMemory_ = spares_.back().memory();
}

// Most textures are filled from the top as the game goes on, so their copies grow with them. Making a
// larger one takes as long as a frame: it is begun in a frame that brings nothing else, before it is
// needed, and filled in pieces.
const TextureCopies::Surface& TextureCopies::of(const Texture& texture) {
    constexpr int step = 1024;
    constexpr int rowsAhead = 400;
    constexpr int rowsPerFrame = 512;
    Copy& copy = copies_[texture.id()];
    if (copy.lastFrame == frame_) {
        return copy.shown;
    }
    copy.lastFrame = frame_;
    copy.original = texture.life();
    std::vector<PixelArea> changed = texture.takeChanges();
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
        if (memory() + std::size_t(texture.width()) * std::size_t(height) * 4 < bytesToKeep) {
            copy.larger.make(renderer_, texture.width(), height);
            return copy.shown;
        }
    }
    for (const PixelArea& area : changed) {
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
    return copy.shown;
}

void TextureCopies::beginFrame() {
    ++frame_;
    freeForgotten();
}

void TextureCopies::endFrame() {
    if (memory() <= bytesToKeep) {
        return;
    }
    if (!spares_.empty()) {
        spares_.back().free();
        spares_.pop_back();
        return;
    }
    auto oldest = std::min_element(copies_.begin(), copies_.end(), [](auto& a, auto& b) {
        return a.second.lastFrame < b.second.lastFrame;
    });
    if (oldest != copies_.end() && oldest->second.lastFrame < frame_ - framesToKeep) {
        oldest->second.free();
        copies_.erase(oldest);
    }
}

std::size_t TextureCopies::memory() const {
    std::size_t bytes = 0;
    for (const Surface& spare : spares_) {
        bytes += spare.memory();
    }
    for (const auto& [id, copy] : copies_) {
        bytes += copy.shown.memory() + copy.larger.memory();
    }
    return bytes;
}

void TextureCopies::putAside(Surface& surface) {
    if (spares_.size() < mostSpares_ && surface.memory() == spareMemory_) {
        spares_.push_back(std::exchange(surface, {}));
        spares_.back().filled = 0;
    }
    surface.free();
}

// Before others are made, which can then have their place.
void TextureCopies::freeForgotten() {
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

void TextureCopies::forget() {
    for (auto& [id, copy] : copies_) {
        copy.free();
    }
    copies_.clear();
    for (Surface& spare : spares_) {
        spare.free();
    }
    spares_.clear();
}

} // namespace engine
