#pragma once

#include "engine/drawing/texture.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

// Packs small pictures into few large textures, because everything that shares a texture is drawn
// at once.
class Atlas {
public:
    struct Placed {
        std::shared_ptr<const Texture> texture;
        Region region;
    };

    explicit Atlas(int pageSize, bool mustBeOne = false)
        : pageSize_(pageSize), mustBeOne_(mustBeOne) {}

    // A picture that would fill a good part of a page gets a texture of its own.
    Placed add(const Image& image);
    // With a texture that holds nothing else.
    static Placed alone(const Image& image);
    const std::vector<std::shared_ptr<Texture>>& pages() const { return pages_; }

private:
    // The skyline of a page: from `x` on, everything below `y` is taken.
    struct Step {
        int x;
        int y;
        int width;
    };

    bool findPlace(int width, int height, int& x, int& y);

    int pageSize_;
    bool mustBeOne_; // a second page is a fault, and is logged
    std::vector<std::shared_ptr<Texture>> pages_;
    std::vector<Step> skyline_; // of the last page
};

constexpr int atlasPageSize = 4096;

// The atlas of that name. Widgets and texts share the one without a name.
Atlas& atlas(const std::string& name = "");

// Called between two pictures: once widgets and texts fill more than two pages, what is still needed is
// packed anew. Nothing else is ever taken out.
void keepAtlasSmall();

} // namespace engine
