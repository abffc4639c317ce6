#include "engine/drawing/painted_picture.h"

#include "engine/drawing/rasterise.h"

namespace engine {

const std::vector<PixelArea>& PaintedPicture::paint(const DrawList& list, Vec2 size) {
    const int width = static_cast<int>(size.x);
    const int height = static_cast<int>(size.y);
    if (image_.width != width || image_.height != height) {
        image_ = Image(width, height);
        changes_.forget();
    }
    if (still_.isStretched()) {
        changes_.forget();
    }
    const std::vector<PixelArea>& changes = changes_.find(list, size);
    if (changes.empty()) {
        return changes;
    }
    const bool hasStill = list.still().endCall > 0;
    if (hasStill) {
        still_.follow(list, width, height, changes_.hasNewStillPart());
    }
    const Vec2 moved = changes_.moved();
    move(image_, static_cast<int>(moved.x), static_cast<int>(moved.y));
    inBands(changes, [&](const PixelArea& part) {
        if (hasStill) {
            still_.paint(list, part, image_);
        } else {
            blacken(image_, part);
        }
        rasterise(list, list.still().endCall, list.calls().size(), part, image_);
    });
    if (moved != Vec2()) {
        whole_ = {{0, 0, width, height}};
        return whole_;
    }
    return changes;
}

} // namespace engine
