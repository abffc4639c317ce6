#pragma once

#include "engine/values/colour.h"
#include "engine/values/vector.h"

#include <vector>

namespace engine {

// Triangles of one's own making. One texture coordinate and one colour belong to each vertex.
struct Mesh {
    std::vector<Vec3> vertices;
    std::vector<Vec2> uvs;
    std::vector<Colour> colours;
    std::vector<int> triangles;

    void clear() {
        vertices.clear();
        uvs.clear();
        colours.clear();
        triangles.clear();
    }
};

} // namespace engine
