#pragma once

#include "engine/drawing/affine2.h"
#include "engine/objects/component.h"

#include <cstdint>

namespace engine {

// A look straight at the plane in which everything stands; farther things have a larger z. Cameras
// draw one after another, each the layers that it sees.
class Camera : public Component {
public:
    static void describe(ComponentClass& c);

    // Half of the height that it sees, in units of the world.
    float orthographicSize = 5;
    std::uint32_t layers = ~0u; // one bit each
    int order = 0;

    bool sees(int layer) const { return (layers >> layer & 1u) != 0; }

    // Screen points are pixels from the window's lower left corner.
    Vec2 worldToScreen(Vec3 point) const { return toScreen().point(point.xy()); }
    // The point under that pixel which has this z.
    Vec3 screenToWorld(Vec2 pixel, float z = 0) const;
    float pixelsPerUnit() const;
    Affine2 toScreen() const;
    // The same for drawing, where windows count from their upper left corner.
    Affine2 toWindow() const;

    // All that run, in their order of drawing.
    static const std::vector<Camera*>& all();
    // The last one that draws the layer, and so the one by which it is touched.
    static Camera* ofLayer(int layer);

private:
    void onEnable() override;
    void onDisable() override;
};

// Where the player sees something, as a place in the space of an object that another camera may
// draw: a pointer among the widgets finds its building on the map.
Vec2 placeOver(const Object& seen, const Object& space);

} // namespace engine
