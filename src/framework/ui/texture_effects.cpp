/*
 * Multiplies the colours of sprites, either by one shade while an effect is enabled or by the
 * matching part of a larger picture, and runs pictures through the passes of a material. For the
 * larger picture, makeRectAccordingToWidget first sizes the camera and takes the picture; blendAll
 * then finds each target's place in that camera's view and hands it to blend. The camera must stay
 * as it is between the two calls, since the places are computed from its position and size.
 */
#include "framework/ui/texture_effects.h"

#include "engine/drawing/camera.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/picture.h"
#include "framework/tweens/custom_action.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace framework {

namespace {

// The box in the camera's view, as shares of the view's size.
Box viewOf(const Camera& camera, float aspect, const Box& world) {
    float height = camera.orthographicSize * 2;
    Box view = Box::around(camera.object().worldPosition().xy(), {height * aspect, height});
    // With a view from -10 to 10, a left edge at -5 gives (-5 + 10) / 20 = 0.25. Boxes that reach
    // out of the view give shares below 0 or above 1.
    return {(world.left - view.left) / view.width(), (world.bottom - view.bottom) / view.height(),
            (world.right - view.left) / view.width(), (world.top - view.bottom) / view.height()};
}

Image multiplied(Image image, const Image& by, Vec2 offset, Vec2 scale) {
    auto pixel = [](float share, int size) {
        return std::clamp(static_cast<int>(std::floor(share * static_cast<float>(size))), 0,
                          size - 1);
    };
    auto middle = [](int at, int size) {
        return (static_cast<float>(at) + 0.5f) / static_cast<float>(size);
    };
    for (int y = 0; y < image.height; ++y) {
        // Image rows count from the top but the offset from the bottom, hence the two flips. With
        // offset 0, scale 0.5 and 4 rows in both pictures, row 0 gives 1 - 0.5 * 0.875 = 0.5625
        // and so row 2, the top of the lower half.
        int row = pixel(1 - offset.y - scale.y * (1 - middle(y, image.height)), by.height);
        for (int x = 0; x < image.width; ++x) {
            int column = pixel(offset.x + scale.x * middle(x, image.width), by.width);
            for (int c = 0; c < 4; ++c) {
                std::uint8_t& value = image.at(x, y)[c];
                // Adding 127 rounds to the nearest value, and 255 leaves the other factor
                // unchanged.
                value = static_cast<std::uint8_t>((value * by.at(column, row)[c] + 127) / 255);
            }
        }
    }
    return image;
}

class ColorMultiplyEffectAction final
    : public UCustomActionComponent<ColorMultiplyEffectAction, Colour, ColorMultiplyEffect> {
    bool addComponentIfMissing() const override { return true; }
    Colour readValue() const override { return component->colorMultiplier(); }
    void writeValue(Colour value) override { component->setColorMultiplier(value); }
};

} // namespace

void ColorMultiplyEffect::describe(ComponentClass& c) {
    c.optional("colorMultiplier", &ColorMultiplyEffect::colorMultiplier,
               &ColorMultiplyEffect::setColorMultiplier);
    c.optional("targetSprite", &ColorMultiplyEffect::targetSprite_);
}

void ColorMultiplyEffect::setColorMultiplier(Colour multiplier) {
    colorMultiplier_ = multiplier;
    // While the effect isn't running the colour is just stored, and onEnable applies it later.
    if (targetSprite_ && isRunning()) {
        targetSprite_->setShade(multiplier);
    }
}

UTweenActionPtr ColorMultiplyEffect::ColorTo(float duration, Colour multiplier) {
    return ColorMultiplyEffectAction::createAction(duration, multiplier);
}

void ColorMultiplyEffect::onEnable() {
    if (!targetSprite_) {
        targetSprite_ = object().find<SpriteWidget>();
    }
    if (!targetSprite_) {
        return;
    }
    // The shade must be read before it is overwritten, because onDisable puts this value back.
    originalShade_ = targetSprite_->shade();
    targetSprite_->setShade(colorMultiplier_);
}

void ColorMultiplyEffect::onDisable() {
    if (targetSprite_) {
        targetSprite_->setShade(originalShade_);
    }
}

Image PostProcess::applyMaterial(const Image& source, const Material& material) {
    if (material.passes.empty()) {
        return source;
    }
    Image image = material.passes.front()(source);
    // The first and last passes are applied outside the loop, so three passes leave it index 1
    // alone and two leave it nothing.
    for (std::size_t i = 1; i + 1 < material.passes.size(); ++i) {
        image = material.passes[i](image);
    }
    return material.passes.back()(image);
}

void TwoTextureBlend::blend(std::shared_ptr<const Image> texture, Vec2 uvOffset, Vec2 uvScale) {
    SpriteWidget* widget = object().find<SpriteWidget>();
    if (!widget || !widget->sprite()) {
        return;
    }
    // A sprite other than the last blend is a new original. Otherwise the old original is used
    // again, so that repeated blends don't pile up.
    if (widget->sprite() != blended_) {
        original_ = widget->sprite();
    }
    // The function holds its own shared pointers, which keep the original and the texture alive as
    // long as the new sprite may need them.
    blended_ = std::make_shared<Sprite>(
        original_->name(), original_->width(), original_->height(),
        [original = original_, texture = std::move(texture), uvOffset, uvScale](float) {
            return multiplied(original->image(), *texture, uvOffset, uvScale);
        },
        SpriteOptions{.border = original_->border(), .pixelsPerUnit = original_->pixelsPerUnit()});
    widget->setSprite(blended_);
}

Image TexturesBlendUtility::makeRectAccordingToWidget(Camera& camera, const Widget& root,
                                                      int downscaleRatio) {
    // The orthographic size is half the visible height.
    camera.orthographicSize = boxIn(nullptr, root.object(), root.box()).height() / 2;
    return pictureOf(camera, root.width() / downscaleRatio, root.height() / downscaleRatio);
}

void TexturesBlendUtility::blendAll(const std::vector<TwoTextureBlend*>& blendTargets,
                                    const Camera& camera,
                                    const std::shared_ptr<const Image>& targetTexture) {
    float aspect =
        static_cast<float>(targetTexture->width) / static_cast<float>(targetTexture->height);
    for (TwoTextureBlend* target : blendTargets) {
        const Rectangle* sprite = target->object().find<Rectangle>();
        if (!sprite) {
            continue;
        }
        Box place = viewOf(camera, aspect, boxIn(nullptr, target->object(), sprite->box()));
        target->blend(targetTexture, {place.left, place.bottom}, place.size());
    }
}

} // namespace framework
