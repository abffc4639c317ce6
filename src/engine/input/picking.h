#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"

#include <cstdint>
#include <vector>

namespace engine {

class Camera;
class Object;

// Lets something on the map be touched: where its pictures and those below it are seen, and within this
// outline in its own space.
class PolygonCollider : public Component {
public:
    static void describe(ComponentClass& c);

    std::vector<Vec2> outline;

    bool contains(Vec2 worldPoint) const;

private:
    void onEnable() override;
    void onDisable() override;
};

// What a finger at that pixel touches: the nearest thing that is seen there or, beside all pictures, the
// nearest one with its outline around the point. `layers` has a bit for each layer that counts.
Object* pickObject(const Camera& camera, Vec2 pixel, std::uint32_t layers = ~0u);

} // namespace engine
