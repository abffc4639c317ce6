#include "engine/drawing/still_part.h"

#include "engine/drawing/draw_list.h"
#include "engine/drawing/rasterise.h"

#include <algorithm>
#include <cmath>

namespace engine {

void StillPart::follow(const DrawList& list, int width, int height, bool isNew) {
    const Affine2& now = list.still().place;
    if (image_.width != width || image_.height != height) {
        image_ = Image(width, height);
        isNew = true;
    }
    bool isSameSize = now.x == place_.x && now.y == place_.y;
    bool isZooming = !isNew && !isSameSize && (now.x != seen_.x || now.y != seen_.y);
    seen_ = now;
    if (isZooming) {
        Vec2 grown{now.x.x / place_.x.x, now.y.y / place_.y.y};
        isStretched_ = grown.x > 0.7f && grown.x < 1.6f && std::abs(grown.x - grown.y) < 0.001f;
        if (isStretched_) {
            return;
        }
    }
    isStretched_ = false;
    Vec2 moved = now.origin - place_.origin;
    place_ = now;
    int x = static_cast<int>(moved.x);
    int y = static_cast<int>(moved.y);
    if (isNew || !isSameSize || moved != Vec2{static_cast<float>(x), static_cast<float>(y)} ||
        std::abs(x) >= width || std::abs(y) >= height) {
        paintAnew(list, {0, 0, width, height});
        return;
    }
    move(image_, x, y);
    paintAnew(list, {0, 0, x, height});
    paintAnew(list, {width + std::min(x, 0), 0, width, height});
    paintAnew(list, {0, 0, width, y});
    paintAnew(list, {0, height + std::min(y, 0), width, height});
}

void StillPart::paintAnew(const DrawList& list, const PixelArea& part) {
    inBands({part}, [&](const PixelArea& band) {
        blacken(image_, band);
        rasterise(list, 0, list.still().endCall, band, image_);
    });
}

void StillPart::paint(const DrawList& list, const PixelArea& part, Image& to) const {
    if (!isStretched_) {
        copy(image_, part, to);
        return;
    }
    float grown = seen_.x.x / place_.x.x;
    Vec2 corner = seen_.origin - place_.origin * grown;
    Vec2 size{static_cast<float>(image_.width) * grown, static_cast<float>(image_.height) * grown};
    Vec2 opposite = corner + size;
    PixelArea covered{std::clamp(static_cast<int>(std::ceil(corner.x)), part.left, part.right),
                      std::clamp(static_cast<int>(std::ceil(corner.y)), part.top, part.bottom),
                      std::clamp(static_cast<int>(opposite.x), part.left, part.right),
                      std::clamp(static_cast<int>(opposite.y), part.top, part.bottom)};
    for (const PixelArea& rim :
         {PixelArea{part.left, part.top, part.right, covered.top},
          PixelArea{part.left, covered.bottom, part.right, part.bottom},
          PixelArea{part.left, covered.top, covered.left, covered.bottom},
          PixelArea{covered.right, covered.top, part.right, covered.bottom}}) {
        blacken(to, rim);
        rasterise(list, 0, list.still().endCall, rim, to);
    }
    rasterise(image_, corner, size, covered, to);
}

} // namespace engine
