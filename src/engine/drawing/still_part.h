#pragma once

#include "engine/drawing/affine2.h"
#include "engine/drawing/image.h"
#include "engine/drawing/texture.h"

namespace engine {

class DrawList;

// The still part of the picture as it was painted last: the ground of the farm, which has many layers and so
// costs most of a frame.
//
// A view that moves takes it along, and only what comes into view is painted. While a view zooms, what is
// there gets stretched, and is painted sharply again when the zoom has come to rest.
class StillPart {
public:
    // Brings it up to date. `isNew` says that it shows something else than before.
    void follow(const DrawList& list, int width, int height, bool isNew);
    // Whether the next frame would show it sharper, although nothing has changed.
    bool isStretched() const { return isStretched_; }
    void paint(const DrawList& list, const PixelArea& part, Image& to) const;

private:
    void paintAnew(const DrawList& list, const PixelArea& part);

    Image image_;
    Affine2 place_; // where it was when it was painted
    Affine2 seen_;  // and where it is seen now
    bool isStretched_ = false;
};

} // namespace engine
