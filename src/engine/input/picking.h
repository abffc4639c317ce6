#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"

#include <cstdint>
#include <vector>

namespace engine {

class Camera;
class Object;

// The outline by which something on the map is touched, in its own space.
class PolygonCollider : public Component {
public:
    static void describe(ComponentClass& c);

    std::vector<Vec2> outline;

    bool contains(Vec2 worldPoint) const;

private:
    void onEnable() override;
    void onDisable() override;
};

// The nearest object with an outline around the point below a pixel; `layers` has a bit for each
// layer that counts.
Object* pickObject(const Camera& camera, Vec2 pixel, std::uint32_t layers = ~0u);

} // namespace engine
