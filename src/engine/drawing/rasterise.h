#pragma once

#include "engine/drawing/image.h"
#include "engine/values/vector.h"

namespace engine {

class DrawList;

// What the list shows in a window of that size, so many times as large. The processor does it
// without smoothing: for small pictures, and for tests.
Image rasterise(const DrawList& list, Vec2 size, float scale = 1);

} // namespace engine
