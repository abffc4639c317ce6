#pragma once

#include "bootstrap/ui/back_overlay.h"
#include "engine/drawing/image.h"
#include "engine/drawing/texture.h"
#include "engine/ui/widget.h"

#include <memory>

namespace bootstrap {

// Shows what is drawn below it, out of focus. It takes one small picture of that when it begins,
// and spreads it as far as the radius says: how the scene moves on isn't seen.
class BlurWidget final : public Widget {
public:
    static void describe(ComponentClass& c);

    // In 1/135 of the screen's height. At 0 nothing is drawn, and up to 1 the scene still shines
    // through.
    float radius() const { return radius_; }
    void setRadius(float radius);

    void draw(Painter& painter) const override;

private:
    float radius_ = 0;

    mutable Image scene_; // as it was when the radius left 0
    mutable std::unique_ptr<Texture> blurred_;
    mutable float blurredFor_ = 0;
};

// Blurs the scene behind a pop-up. It stands beside a BlurWidget instead of a coloured one.
class BlurOverlay final : public BackOverlay {
public:
    static void describe(ComponentClass& c);

    void show() override;
    void hide() override;

    float maxBlurValue = 3;
    float showDuration = 0.5f;
    float hideDuration = 0.3f;

private:
    void blurTo(float value, float duration);
};

} // namespace bootstrap
