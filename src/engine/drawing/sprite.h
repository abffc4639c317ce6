#pragma once

#include "engine/drawing/atlas.h"
#include "engine/drawing/mesh.h"
#include "engine/frame/task.h"

#include <array>
#include <functional>
#include <memory>
#include <mutex>
#include <string>

namespace engine {

// Borders that keep their size when a picture is stretched, in pixels of the picture.
struct SpriteBorder {
    int left = 0;
    int bottom = 0;
    int right = 0;
    int top = 0;
    friend bool operator==(const SpriteBorder&, const SpriteBorder&) = default;
};

struct SpriteOptions {
    SpriteBorder border;
    float pixelsPerUnit = 100; // on the map
    std::string atlas;
    bool standsAlone = false; // with a texture of its own, which goes with it
};

// A still picture that widgets and the map show.
class Sprite {
public:
    // Without a window nobody needs the pixels, so they are only made when they are to be drawn, or
    // when somebody lets the pool prepare them: `pixels` must be able to run there.
    using MakePixels = std::function<Image()>;
    Sprite(std::string name, int width, int height, MakePixels pixels, SpriteOptions options = {});
    // Stands alone.
    Sprite(std::string name, Image image);

    const std::string& name() const { return name_; }
    int width() const { return width_; }
    int height() const { return height_; }
    const SpriteBorder& border() const { return options_.border; }
    float pixelsPerUnit() const { return options_.pixelsPerUnit; }
    // Made anew for each call.
    Image image() const { return pixels_->make(); }

    // Makes the pixels on the pool. Drawing something shortly after waits for them if it must.
    Task<> prepare() const;

    // Where its pixels are. They are packed when somebody first asks. A picture that is shown much
    // smaller than it is would flicker, so it has smaller copies: each level halves it once more.
    const Region& region(int level = 0) const;
    // The texture of the largest copy, for renderers that keep it.
    const std::shared_ptr<const Texture>& texture() const { return region(), placed_[0].texture; }

    // The picture as a mesh in units of the map, around its centre, to be merged with others of the
    // same atlas. Its texture coordinates are those of the whole texture.
    Mesh mesh() const;

private:
    static constexpr int levels = 4;

    // Made once, by whoever comes first.
    struct Pixels {
        explicit Pixels(MakePixels make) : make(std::move(make)) {}
        const Image& get();

        const MakePixels make;
        std::once_flag made;
        Image image;
    };

    std::string name_;
    int width_;
    int height_;
    mutable std::shared_ptr<Pixels> pixels_;
    SpriteOptions options_;
    mutable std::array<Atlas::Placed, levels> placed_;
};

} // namespace engine
