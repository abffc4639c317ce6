#include "window/brush.h"

#include "engine/drawing/draw_list.h"
#include "window/texture_copies.h"

#include <SDL2/SDL.h>

#include <algorithm>

namespace engine {

namespace {

// The copy lacks the lower part of a texture as long as it is empty.
float stretchOf(const Texture& texture, const TextureCopies::Surface& copy) {
    return static_cast<float>(texture.height()) / static_cast<float>(copy.height);
}

void setBlend(SDL_Texture* texture, Blend blend) {
    SDL_SetTextureBlendMode(texture, blend == Blend::Add ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
}

} // namespace

Brush::Brush(SDL_Renderer* renderer, TextureCopies& copies)
    : renderer_(renderer), copies_(copies) {}
Brush::~Brush() = default;

void Brush::drawAll(const DrawList& list, Vec2 size) {
    if (list.calls().empty()) {
        return;
    }
    joined_.join(list, size);
    const DrawVertex& first = list.vertices().front();
    places_.resize(list.vertices().size());
    for (const DrawList::Call& call : joined_.calls()) {
        const TextureCopies::Surface& copy = copies_.of(*call.texture);
        const int* indices = joined_.indices().data() + call.firstIndex;
        float stretch = stretchOf(*call.texture, copy);
        for (int i = 0; i < call.indexCount; ++i) {
            auto corner = static_cast<std::size_t>(indices[i]);
            Vec2 place = list.vertices()[corner].texture;
            places_[corner] = {place.x, place.y * stretch};
        }
        setBlend(copy.texture, call.blend);
        SDL_RenderGeometryRaw(renderer_, copy.texture, &first.position.x, sizeof(DrawVertex),
                              reinterpret_cast<const SDL_Color*>(&first.colour), sizeof(DrawVertex),
                              &places_.front().x, sizeof(Vec2),
                              static_cast<int>(list.vertices().size()), indices, call.indexCount,
                              sizeof(int));
    }
}

void Brush::draw(const DrawList& list, std::size_t firstCall, std::size_t endCall,
                 const Texture::Area& part, Vec2 moved) {
    auto left = static_cast<float>(part.left);
    auto top = static_cast<float>(part.top);
    auto right = static_cast<float>(part.right);
    auto bottom = static_cast<float>(part.bottom);
    for (std::size_t next = firstCall; next < endCall; ++next) {
        const DrawList::Call& call = list.calls()[next];
        const TextureCopies::Surface& copy = copies_.of(*call.texture);
        float stretch = stretchOf(*call.texture, copy);
        const int* indices = list.indices().data() + call.firstIndex;
        corners_.clear();
        for (int i = 0; i + 2 < call.indexCount; i += 3) {
            auto corner = [&](int c) -> const DrawVertex& {
                return list.vertices()[static_cast<std::size_t>(indices[i + c])];
            };
            Vec2 a = corner(0).position;
            Vec2 b = corner(1).position;
            Vec2 c = corner(2).position;
            if (std::max({a.x, b.x, c.x}) <= left || std::min({a.x, b.x, c.x}) >= right ||
                std::max({a.y, b.y, c.y}) <= top || std::min({a.y, b.y, c.y}) >= bottom) {
                continue;
            }
            for (int at = 0; at < 3; ++at) {
                const DrawVertex& seen = corner(at);
                Vec2 place = seen.position + moved;
                corners_.push_back({{place.x, place.y},
                                    {seen.colour.r, seen.colour.g, seen.colour.b, seen.colour.a},
                                    {seen.texture.x, seen.texture.y * stretch}});
            }
        }
        if (!corners_.empty()) {
            setBlend(copy.texture, call.blend);
            SDL_RenderGeometry(renderer_, copy.texture, corners_.data(),
                               static_cast<int>(corners_.size()), nullptr, 0);
        }
    }
}

} // namespace engine
