#pragma once

#include "engine/drawing/painted_picture.h"
#include "window/canvas.h"

#include <vector>

namespace engine {

// Lets the processor draw. Only what has changed is painted, and only that goes to the window.
class PaintedCanvas final : public Canvas {
public:
    explicit PaintedCanvas(Window window) : Canvas(std::move(window)) {}

    Vec2 size() const override;
    void draw(const DrawList& list) override;
    void show() override;
    void showAgain() override;
    Image read() override;

private:
    Image stretchedTo(int width, int height) const;

    PaintedPicture picture_;
    std::vector<PixelArea> changed_; // since it was shown
};

} // namespace engine
