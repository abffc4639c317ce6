#pragma once

#include "engine/drawing/image.h"
#include "engine/drawing/texture.h"
#include "engine/values/vector.h"

#include <cstddef>
#include <functional>
#include <vector>

namespace engine {

class DrawList;

// Paints with the processor what a graphics card would show, and as smoothly. Triangles that share an edge
// leave no pixel out and paint none twice, and a pixel comes out the same however little is painted around it.

// Splits what is to be painted among several threads, unless it is little.
void inBands(const std::vector<PixelArea>& parts, const std::function<void(PixelArea)>& paint);

// What the list shows in a window of that size, so many times as large.
Image rasterise(const DrawList& list, Vec2 size, float scale = 1);
// Some of its calls only, over that part of what the image shows already.
void rasterise(const DrawList& list, std::size_t firstCall, std::size_t endCall,
               const PixelArea& part, Image& to);
// Another image, stretched to that size, with its upper left corner there.
void rasterise(const Image& image, Vec2 place, Vec2 size, const PixelArea& part, Image& to);

} // namespace engine
