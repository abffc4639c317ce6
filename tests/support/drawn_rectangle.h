#pragma once

#include "engine/drawing/affine2.h"
#include "engine/drawing/draw_list.h"
#include "engine/drawing/texture.h"
#include "engine/values/box.h"

#include <algorithm>
#include <array>

namespace engine {

// A rectangle that wears that part of the texture, both from the upper left corner down.
inline void addRectangle(DrawList& list, const Texture& texture, const Affine2& view,
                         const Box& place, const Box& part = {0, 0, 1, 1},
                         DrawVertex::Bytes colour = {255, 255, 255, 255}) {
    DrawList::Batch to = list.begin(texture, 4, 6);
    constexpr Vec2 corners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    for (std::size_t i = 0; i < 4; ++i) {
        to.vertices[i] = {view.point(place.at(corners[i])), colour, part.at(corners[i])};
    }
    std::ranges::copy(std::array{0, 1, 2, 0, 2, 3}, to.indices);
    list.finish(nullptr);
}

} // namespace engine
