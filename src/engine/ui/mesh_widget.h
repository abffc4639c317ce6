#pragma once

#include "engine/drawing/mesh.h"
#include "engine/drawing/sprite.h"
#include "engine/ui/widget.h"

#include <memory>

namespace engine {

// Draws triangles of one's own making, in the space of the widget's object. Texture coordinates are
// shares of the sprite from its lower left corner.
class MeshWidget : public Widget {
public:
    static void describe(ComponentClass& c);

    std::shared_ptr<const Sprite> sprite;
    Mesh mesh;

    void draw(Painter& painter) const override;
};

} // namespace engine
