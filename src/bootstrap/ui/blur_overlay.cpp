/*
 * Draws a blurred still of whatever was painted before it, and tweens the strength of the blur as
 * the overlay is shown or hidden. The radius drives everything: at the first draw with a radius
 * above 0 the scene is captured small, each new radius blurs that same capture again, and a radius
 * of 0 throws it away. The overlay only starts tweens; the widget does the work when it is next
 * drawn.
 */
#include "bootstrap/ui/blur_overlay.h"

#include "engine/drawing/painter.h"
#include "engine/drawing/rasterise.h"
#include "engine/drawing/screen.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/panel.h"
#include "framework/tweens/custom_action.h"
#include "framework/tweens/tween_manager.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <vector>

namespace bootstrap {

namespace {

constexpr float sceneHeight = 135; // of the small picture, in pixels

// Writing through setRadius matters: a tween that ends at 0 thereby also frees the picture.
class BlurTo final : public UCustomActionComponent<BlurTo, float, BlurWidget> {
    float readValue() const override { return component->radius(); }
    void writeValue(float value) override { component->setRadius(value); }
};

// Each pixel becomes the mean of its neighbours to both sides, of the near ones more. The picture
// comes out with its sides exchanged, so that a second time spreads it up and down.
Image spread(const Image& from, float radius) {
    // The weights follow a bell curve with the radius as its standard deviation, cut off at twice
    // that. Radius 3 gives a reach of 6 and 13 weights; before scaling, a pixel 3 away counts
    // about 0.61 and one 6 away about 0.14. The radius must be above 0, since it divides.
    const int reach = static_cast<int>(std::ceil(radius * 2));
    std::vector<float> weights;
    for (int i = -reach; i <= reach; ++i) {
        float distance = static_cast<float>(i) / radius;
        weights.push_back(std::exp(-distance * distance / 2));
    }
    const float sum = std::accumulate(weights.begin(), weights.end(), 0.0f);
    // Scaled to a sum of 1, the weights leave the brightness as it was.
    std::ranges::transform(weights, weights.begin(), [&](float weight) { return weight / sum; });

    Image to(from.height, from.width);
    for (int y = 0; y < from.height; ++y) {
        const std::uint8_t* row = from.at(0, y);
        for (int x = 0; x < from.width; ++x) {
            // The cast below cuts off the fraction, so starting at a half makes it round to the
            // nearest value.
            float red = 0.5f;
            float green = 0.5f;
            float blue = 0.5f;
            for (int i = -reach; i <= reach; ++i) {
                // Beyond the edge the outermost pixel is repeated.
                const std::uint8_t* near = row + std::clamp(x + i, 0, from.width - 1) * 4;
                const float weight = weights[static_cast<std::size_t>(i + reach)];
                red += near[0] * weight;
                green += near[1] * weight;
                blue += near[2] * weight;
            }
            std::uint8_t* pixel = to.at(y, x);
            pixel[0] = static_cast<std::uint8_t>(red);
            pixel[1] = static_cast<std::uint8_t>(green);
            pixel[2] = static_cast<std::uint8_t>(blue);
            pixel[3] = 255;
        }
    }
    return to;
}

} // namespace

void BlurWidget::describe(ComponentClass& c) {
    Widget::describe(c);
    c.optional("radius", &BlurWidget::radius, &BlurWidget::setRadius);
}

void BlurWidget::setRadius(float radius) {
    radius_ = std::max(radius, 0.0f);
    // Without this the next blur would show the old scene, as draw only captures one when there is
    // no texture.
    if (radius_ == 0) {
        scene_ = {};
        blurred_ = nullptr;
    }
}

void BlurWidget::draw(Painter& painter) const {
    const auto* root = object().findInParents<UiRoot>();
    if (radius_ == 0 || !root) {
        return;
    }
    if (!blurred_) {
        // On a screen 1080 high the scale is 135 / 1080 = 0.125.
        scene_ = rasterise(painter.drawn(), screen().size, sceneHeight / screen().size.y);
        blurred_ = std::make_unique<Texture>(scene_.width, scene_.height);
        // The radius isn't 0 here, so this forces the blur below.
        blurredFor_ = 0;
    }
    if (blurredFor_ != radius_) {
        blurredFor_ = radius_;
        // It starts from the sharp capture each time, so the blurs of a tween don't add up. The
        // second pass also turns the picture upright again.
        blurred_->put(spread(spread(scene_, radius_), radius_), 0, 0);
    }
    // It covers the root's box, whatever the size of this widget. A radius of 0.4 gives an alpha
    // of 0.4, so the blur comes in without a jump.
    painter.quad({blurred_.get(), {0, 1}, {1, -1}}, boxIn(&object(), root->object(), root->box()),
                 tint().withAlpha(std::min(radius_, 1.0f)));
}

void BlurOverlay::describe(ComponentClass& c) {
    BackOverlay::describe(c);
    c.needs<BlurWidget>();
    c.optional("maxBlurValue", &BlurOverlay::maxBlurValue);
    c.optional("showDuration", &BlurOverlay::showDuration);
    c.optional("hideDuration", &BlurOverlay::hideDuration);
}

void BlurOverlay::show() {
    BackOverlay::show();
    blurTo(maxBlurValue, showDuration);
}

void BlurOverlay::hide() {
    BackOverlay::hide();
    blurTo(0, hideDuration);
}

void BlurOverlay::blurTo(float value, float duration) {
    auto& node = object().findOrAdd<UTweenable>();
    auto& tween = object().findOrAdd<UTweenManager>();
    // A hide during the show would otherwise leave two tweens writing the radius. This stops
    // everything that runs on the node, not only blurs.
    tween.stopAllActions(&node);
    tween.runAction(&node, BlurTo::createAction(duration, value));
}

} // namespace bootstrap
