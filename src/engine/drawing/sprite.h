#pragma once

#include "engine/drawing/atlas.h"
#include "engine/drawing/mesh.h"
#include "engine/frame/task.h"

#include <array>
#include <functional>
#include <memory>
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
    // How large it is mostly shown where the window is 1080 pixels high: 1 is each pixel as it is.
    float shown = 1;
    // For larger windows it is drawn up to so many times larger.
    float sharpest = 2;
    bool standsAlone = false; // with a texture of its own, which goes with it
};

// How much larger than they say pictures are drawn, to be sharp in a large window without wasting
// memory in a small one. It grows with the window in coarse steps, and never shrinks.
float pictureScale();

// A still picture that widgets and the map show. Its pixels are made for the sizes in which it is
// shown, each half as large as the one before: a picture shown much smaller than it is would
// flicker. The pool makes them. Until a size is there, another one stands in for it.
class Sprite {
public:
    // Answers the picture at `scale` times its size or, if it comes in one size only, in that one.
    // It must be able to run on the pool.
    using MakePixels = std::function<Image(float scale)>;
    Sprite(std::string name, int width, int height, MakePixels pixels, SpriteOptions options = {});
    // Stands alone.
    Sprite(std::string name, Image image);

    const std::string& name() const { return name_; }
    int width() const { return width_; }
    int height() const { return height_; }
    const SpriteBorder& border() const { return options_.border; }
    float pixelsPerUnit() const { return options_.pixelsPerUnit; }
    // Made anew for each call.
    Image image() const { return make_(1); }

    // Lets the pool make the size that is mostly shown, for somebody who waits for it.
    Task<> prepare() const;
    // The same, but only when the pool has time for it.
    void prepareAhead() const;
    // Whether it can be shown without waiting for it.
    bool isReady() const;

    // Where its pixels are, for a picture shown so many times as large as it is. They are packed when
    // somebody asks.
    const Region& region(float shown = 1) const;
    // Whether it hides what lies behind it at that point, given as in a region. Shadows don't.
    bool isOpaqueAt(Vec2 share) const;
    // The texture of the full size, for renderers that keep it.
    const std::shared_ptr<const Texture>& texture() const;

    bool isPacked() const { return standIn_.texture != nullptr; }
    // Whether it lies among others that may have to make room.
    bool isInCommonAtlas() const { return options_.atlas.empty() && !options_.standsAlone; }
    // Takes it out of there. Its pixels are kept for the next time that it is shown.
    void unpack() const;

    // The picture as a mesh in units of the map, around its centre, to be merged with others of the
    // same atlas. Its texture coordinates are those of the whole texture.
    Mesh mesh() const;

private:
    struct Pixels;
    struct Size {
        std::shared_ptr<Pixels> pixels;
        Atlas::Placed placed;
    };

    float scale() const;
    std::size_t sizeFor(float shown) const;
    std::size_t usualSize() const;
    std::shared_ptr<Pixels> unmade(std::size_t size) const;
    Task<> order(std::size_t size) const;
    const Atlas::Placed& pack(std::size_t size) const;

    std::string name_;
    int width_;
    int height_;
    MakePixels make_;
    SpriteOptions options_;
    mutable std::array<Size, 4> sizes_;
    mutable float madeFor_ = 0;     // the scale of its sizes
    mutable Atlas::Placed standIn_; // the last one packed, perhaps for a smaller window
};

} // namespace engine
