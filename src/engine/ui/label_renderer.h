#pragma once

#include "engine/drawing/renderer.h"

namespace engine {

class Label;

// Lets a label stand on the map: what is nearer hides it. It lies outside the widgets' tree, on the
// same object.
class LabelRenderer final : public Renderer {
public:
    void draw(Painter& painter) const override;

private:
    mutable Ref<Label> label_;
};

} // namespace engine
