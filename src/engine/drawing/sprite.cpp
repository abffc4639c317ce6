#include "engine/drawing/sprite.h"

#include "engine/drawing/screen.h"
#include "engine/drawing/sprite_preparation.h"
#include "engine/frame/clock.h"
#include "engine/frame/spare_time.h"
#include "engine/frame/thread_pool.h"
#include "engine/values/process_value.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <mutex>
#include <utility>

namespace engine {

namespace {

// Packing more in one frame, and handing it to the graphics card, would be seen as a hitch. What comes
// later appears in one of the next frames.
constexpr int pixelsPerFrame = 1'500'000;
constexpr int pixelsWhileNobodyPlays = 16'000'000;

struct Packed {
    std::int64_t frame = -1;
    int pixels = 0;
    std::int64_t missedIn = -10; // the last frame that did without a picture
};
ProcessValue<Packed> packedLately;

// Begins to count anew with each frame.
void beginFrameOfPacking(int alreadyPacked) {
    if (std::exchange(packedLately->frame, gameClock().frameNumber()) !=
        gameClock().frameNumber()) {
        packedLately->pixels = alreadyPacked;
    }
}

bool isFrameFull() {
    beginFrameOfPacking(0);
    return packedLately->pixels > pixelsPerFrame && !areLoadsCountedByFrames();
}

// In place of a picture that isn't packed yet. It may be empty.
const Region& instead(const Atlas::Placed& other) {
    if (!other.texture) {
        packedLately->missedIn = gameClock().frameNumber();
    }
    return other.region;
}

ProcessValue<float> largestScale{[] { return 0.5f; }};

// Half as large. Each pixel is the mean of four, weighted by their alpha: what can't be seen has no
// colour to give.
Image halved(const Image& image) {
    Image half((image.width + 1) / 2, (image.height + 1) / 2);
    for (int y = 0; y < half.height; ++y) {
        for (int x = 0; x < half.width; ++x) {
            int sums[4] = {};
            for (int i = 0; i < 4; ++i) {
                const std::uint8_t* from = image.at(std::min(2 * x + i % 2, image.width - 1),
                                                    std::min(2 * y + i / 2, image.height - 1));
                for (int c = 0; c < 3; ++c) {
                    sums[c] += from[c] * from[3];
                }
                sums[3] += from[3];
            }
            std::uint8_t* to = half.at(x, y);
            for (int c = 0; c < 3; ++c) {
                to[c] = static_cast<std::uint8_t>(sums[3] ? (sums[c] + sums[3] / 2) / sums[3] : 0);
            }
            to[3] = static_cast<std::uint8_t>((sums[3] + 2) / 4);
        }
    }
    return half;
}

// Smoothing mixes visible pixels with their invisible neighbours, which must therefore have a
// fitting colour.
Image withColouredRim(Image image) {
    // Most of what is clear lies far from anything visible, and costs only a look at its three columns.
    std::vector<std::uint8_t> columns(static_cast<std::size_t>(image.width) + 2);
    for (int y = 0; y < image.height; ++y) {
        const std::uint8_t* above = image.at(0, std::max(0, y - 1)) + 3;
        const std::uint8_t* here = image.at(0, y) + 3;
        const std::uint8_t* below = image.at(0, std::min(y + 1, image.height - 1)) + 3;
        for (int x = 0; x < image.width; ++x) {
            columns[static_cast<std::size_t>(x) + 1] = above[x * 4] | here[x * 4] | below[x * 4];
        }
        for (int x = 0; x < image.width; ++x) {
            const std::uint8_t* around = &columns[static_cast<std::size_t>(x)];
            if (here[x * 4] != 0 || (around[0] | around[1] | around[2]) == 0) {
                continue;
            }
            int sums[4] = {};
            for (int ny = std::max(0, y - 1); ny <= std::min(y + 1, image.height - 1); ++ny) {
                for (int nx = std::max(0, x - 1); nx <= std::min(x + 1, image.width - 1); ++nx) {
                    const std::uint8_t* from = image.at(nx, ny); // what is clear doesn't count
                    for (int c = 0; c < 3; ++c) {
                        sums[c] += from[c] * from[3];
                    }
                    sums[3] += from[3];
                }
            }
            for (int c = 0; c < 3 && sums[3]; ++c) {
                image.at(x, y)[c] = static_cast<std::uint8_t>(sums[c] / sums[3]);
            }
        }
    }
    return image;
}

} // namespace

float pictureScale() {
    for (float step : {0.5f, 0.75f, 1.0f, 1.5f}) {
        if (screen().size.y <= step * 1120) {
            *largestScale = std::max(*largestScale, step);
            return *largestScale;
        }
    }
    return *largestScale = 2;
}

bool wasPictureMissing() { return packedLately->missedIn + 1 >= gameClock().frameNumber(); }

void packMoreInThisFrame() { beginFrameOfPacking(pixelsPerFrame - pixelsWhileNobodyPlays); }

Sprite::Sprite(std::string name, int width, int height, MakePixels pixels, SpriteOptions options)
    : name_(std::move(name)), width_(width), height_(height), make_(std::move(pixels)),
      options_(std::move(options)) {}

Sprite::Sprite(std::string name, Image image)
    : Sprite(std::move(name), image.width, image.height,
             [pixels = std::make_shared<Image>(std::move(image))](float) { return *pixels; },
             {.standsAlone = true}) {}

// Made once, by whoever comes first.
struct Sprite::Pixels {
    Pixels(MakePixels make, int width, float scale)
        : make(std::move(make)), width(static_cast<float>(width) * scale), scale(scale) {}
    const Image& get();

    const MakePixels make;
    const float width;
    const float scale;
    Atlas::Placed unpacked; // they lie there already, in a page that is given up
    std::once_flag once;
    Image image;
    Outline outline;
    std::atomic<bool> isReady = false;
    bool isAwaited = false; // or else the pool makes it when it has time
};

const Image& Sprite::Pixels::get() {
    std::call_once(once, [this] {
        if (Atlas::Placed from = std::exchange(unpacked, {}); from.texture) {
            image = from.texture->read(from.region);
            outline = from.region.outline;
            return;
        }
        image = withColouredRim(make(scale));
        while (static_cast<float>(image.width) > 1.5f * std::max(1.0f, width)) {
            image = withColouredRim(halved(image));
        }
        outline = outlineOf(image);
        isReady = true;
    });
    return image;
}

// A named atlas has room for one size only, which its meshes keep.
float Sprite::scale() const {
    return options_.atlas.empty() ? std::min(pictureScale(), options_.sharpest) : 1;
}

// Those of an older, smaller window are only good for standing in.
std::size_t Sprite::sizeFor(float shown) const {
    float scale = this->scale();
    if (madeFor_ != scale) {
        madeFor_ = scale;
        sizes_ = {};
    }
    std::size_t size = 0;
    for (shown /= scale; shown < 0.6f && size + 1 < sizes_.size(); shown *= 2) {
        ++size;
    }
    return size;
}

// Nothing when they are there already.
std::shared_ptr<Sprite::Pixels> Sprite::unmade(std::size_t size) const {
    Size& wanted = sizes_[size];
    if (wanted.placed.texture || (wanted.pixels && wanted.pixels->isReady)) {
        return nullptr;
    }
    if (!wanted.pixels) {
        wanted.pixels =
            std::make_shared<Pixels>(make_, width_, madeFor_ / static_cast<float>(1 << size));
    }
    return wanted.pixels;
}

Task<> Sprite::order(std::size_t size) const {
    std::shared_ptr<Pixels> pixels = unmade(size);
    if (!pixels) {
        return {};
    }
    pixels->isAwaited = true;
    return runOnPool([pixels] { pixels->get(); });
}

const Atlas::Placed& Sprite::pack(std::size_t size) const {
    Size& packed = sizes_[size];
    if (!packed.placed.texture) {
        order(size);
        const Image& image = packed.pixels->get();
        packed.placed =
            options_.standsAlone ? Atlas::alone(image) : atlas(options_.atlas).add(image);
        packed.placed.region.outline = packed.pixels->outline;
        packedLately->pixels += image.width * image.height;
        packed.pixels = nullptr;
        standIn_ = packed.placed;
    }
    return packed.placed;
}

void Sprite::unpack() const {
    // What was in sight must not vanish until the next frame.
    packedLately->frame = gameClock().frameNumber();
    packedLately->pixels = -pixelsPerFrame * 100;
    standIn_ = {};
    for (Size& size : sizes_) {
        if (Atlas::Placed packed = std::exchange(size.placed, {}); packed.texture) {
            float scale = madeFor_ / static_cast<float>(1 << (&size - sizes_.data()));
            size.pixels = std::make_shared<Pixels>(make_, width_, scale);
            size.pixels->unpacked = std::move(packed);
            size.pixels->isReady = true;
            // Whoever is seen next reads his own; with all others it would hold up the game.
            runOnPool([pixels = size.pixels] { pixels->get(); });
        }
    }
}

std::size_t Sprite::usualSize() const {
    return sizeFor(options_.atlas.empty() ? options_.shown * screen().size.y / 1080 : 1);
}

Task<> Sprite::prepare() const { return order(usualSize()); }

void Sprite::prepareAhead() const {
    if (std::shared_ptr<Pixels> pixels = unmade(usualSize())) {
        runInSpareTime([pixels] { pixels->get(); });
    }
}

bool Sprite::isReady() const {
    return standIn_.texture || std::any_of(sizes_.begin(), sizes_.end(), [](const Size& size) {
               return size.pixels && size.pixels->isReady;
           });
}

const Region& Sprite::region(float shown) const {
    std::size_t size = sizeFor(shown);
    Size& wanted = sizes_[size];
    if (wanted.placed.texture) {
        return wanted.placed.region;
    }
    if (!wanted.pixels || !wanted.pixels->isAwaited) {
        order(size);
    }
    if (areSpritesPreparedAhead() && isFrameFull()) {
        return instead(standIn_);
    }
    for (std::size_t other = 0; other < sizes_.size() && !standIn_.texture; ++other) {
        if (sizes_[other].pixels && sizes_[other].pixels->isReady) {
            pack(other);
        }
    }
    bool isAwaited = wanted.pixels && !wanted.pixels->isReady;
    return isAwaited && (standIn_.texture || areSpritesPreparedAhead()) ? instead(standIn_)
                                                                        : pack(size).region;
}

bool Sprite::isOpaqueAt(Vec2 share) const {
    const Region& any = standIn_.texture ? standIn_.region : region(options_.shown);
    return any.texture && any.texture->alphaAt(any.at(share)) >= 128;
}

const std::shared_ptr<const Texture>& Sprite::texture() const { return pack(sizeFor(1)).texture; }

Mesh Sprite::mesh() const {
    const Region& where = pack(sizeFor(1)).region;
    float x = static_cast<float>(width()) / pixelsPerUnit();
    float y = static_cast<float>(height()) / pixelsPerUnit();
    Mesh mesh;
    for (std::size_t i = 0; i < where.outline.count; ++i) {
        Vec2 share = where.outline.corners[i];
        mesh.vertices.emplace_back((share.x - 0.5f) * x, (share.y - 0.5f) * y);
        mesh.uvs.push_back(where.at(share));
        if (i >= 2) {
            int corner = static_cast<int>(i);
            mesh.triangles.insert(mesh.triangles.end(), {0, corner - 1, corner});
        }
    }
    mesh.colours.resize(mesh.vertices.size());
    return mesh;
}

} // namespace engine
