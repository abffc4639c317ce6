#include "engine/drawing/painter.h"

#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace engine {

namespace {

// Farther away nobody needs a picture's pixels yet. What is about to come into sight is in time.
bool isNearWindow(const Affine2& toWindow, const Box& place) {
    constexpr float margin = 0.25f;
    Vec2 middle = toWindow.point(place.centre());
    Vec2 half = place.size() / 2;
    auto isNear = [&](float at, float x, float y, float length) {
        float reach = std::abs(x * half.x) + std::abs(y * half.y) + margin * length;
        return at + reach > 0 && at - reach < length;
    };
    return isNear(middle.x, toWindow.x.x, toWindow.y.x, screen().size.x) &&
           isNear(middle.y, toWindow.x.y, toWindow.y.y, screen().size.y);
}

} // namespace

bool Painter::coversWindow(const Box& place) const {
    Vec2 a = toWindow_.point({place.left, place.bottom});
    Vec2 b = toWindow_.point({place.right, place.top});
    return toWindow_.x.y == 0 && toWindow_.y.x == 0 && std::min(a.x, b.x) <= 0 &&
           std::min(a.y, b.y) <= 0 && std::max(a.x, b.x) >= screen().size.x &&
           std::max(a.y, b.y) >= screen().size.y;
}

DrawVertex::Bytes Painter::bytes(Colour colour) const {
    auto byte = [](float share) {
        return static_cast<std::uint8_t>(std::clamp(share, 0.0f, 1.0f) * 255 + 0.5f);
    };
    return {byte(colour.r), byte(colour.g), byte(colour.b), byte(colour.a * alpha_)};
}

float Painter::steppedPixelsPerUnit() const {
    float ownScale = pixelsPerUnit() / windowScale_;
    return ownScale > 0 ? windowScale_ * std::exp2(std::round(std::log2(ownScale) * 2) / 2) : 0.0f;
}

void Painter::quad(const Region& region, const Box& place, const Box& part, Colour colour) {
    DrawVertex::Bytes tint = bytes(colour);
    if (tint.a == 0 || !region.texture) {
        return;
    }
    DrawList::Batch to = list_.begin(*region.texture, 4, 6);
    to.vertices[0] = {toWindow_.point({place.left, place.bottom}), tint,
                      region.at({part.left, part.bottom})};
    to.vertices[1] = {toWindow_.point({place.left, place.top}), tint,
                      region.at({part.left, part.top})};
    to.vertices[2] = {toWindow_.point({place.right, place.top}), tint,
                      region.at({part.right, part.top})};
    to.vertices[3] = {toWindow_.point({place.right, place.bottom}), tint,
                      region.at({part.right, part.bottom})};
    constexpr int corners[] = {0, 1, 2, 0, 2, 3};
    std::copy(std::begin(corners), std::end(corners), to.indices);
    list_.finish(clip_);
}

const Region& Painter::regionFor(const Sprite& sprite, Vec2 size) const {
    return sprite.region(std::max(std::abs(size.x) / static_cast<float>(sprite.width()),
                                  std::abs(size.y) / static_cast<float>(sprite.height())) *
                         pixelsPerUnit());
}

void Painter::sprite(const Sprite& sprite, const Box& place, Colour colour) {
    DrawVertex::Bytes tint = bytes(colour);
    if (tint.a == 0 || !isNearWindow(toWindow_, place)) {
        return;
    }
    const Region& region = regionFor(sprite, place.size());
    if (!region.texture) {
        return;
    }
    if (region.outline.isOpaque && tint.a == 255 && !clip_ && coversWindow(place)) {
        list_.coverAll(); // as a loading screen does with the scene that is made beneath it
    }
    int corners = static_cast<int>(region.outline.count);
    DrawList::Batch to = list_.begin(*region.texture, corners, 3 * (corners - 2));
    for (std::size_t i = 0; i < region.outline.count; ++i) {
        Vec2 share = region.outline.corners[i];
        Vec2 corner{std::lerp(place.left, place.right, share.x),
                    std::lerp(place.bottom, place.top, share.y)};
        to.vertices[i] = {toWindow_.point(corner), tint, region.at(share)};
    }
    for (int i = 2; i < corners; ++i) {
        to.indices = std::ranges::copy(std::array{0, i - 1, i}, to.indices).out;
    }
    list_.finish(clip_);
}

void Painter::mesh(const Region& region, const Mesh& mesh, Colour tint) {
    if (mesh.triangles.empty() || !region.texture) {
        return;
    }
    DrawList::Batch to = list_.begin(*region.texture, static_cast<int>(mesh.vertices.size()),
                                     static_cast<int>(mesh.triangles.size()));
    for (std::size_t i = 0; i < mesh.vertices.size(); ++i) {
        to.vertices[i] = {toWindow_.point(mesh.vertices[i].xy()), bytes(mesh.colours[i] * tint),
                          region.at(mesh.uvs[i])};
    }
    std::copy(mesh.triangles.begin(), mesh.triangles.end(), to.indices);
    list_.finish(clip_);
}

} // namespace engine
