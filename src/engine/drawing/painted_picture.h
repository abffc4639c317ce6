#pragma once

#include "engine/drawing/image.h"
#include "engine/drawing/picture_changes.h"
#include "engine/drawing/still_part.h"

namespace engine {

// What the processor shows where there is no graphics card. It pays for each pixel, so the picture is kept
// and only what has changed is painted.
class PaintedPicture {
public:
    // Answers where it looks other than before. It may have moved as a whole.
    const std::vector<PixelArea>& paint(const DrawList& list, Vec2 size);
    const Image& image() const { return image_; }

private:
    Image image_;
    PictureChanges changes_;
    StillPart still_;
    std::vector<PixelArea> whole_;
};

} // namespace engine
