#pragma once

#include "engine/drawing/image.h"
#include "engine/drawing/sprite.h"
#include "engine/objects/component.h"
#include "engine/ui/sprite_widget.h"
#include "framework/fwd.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Camera;
}

// What can be done to pictures before they are shown.

namespace framework {

// Multiplies the colours of the sprite beside it as long as it is enabled.
class ColorMultiplyEffect final : public Component {
public:
    static void describe(ComponentClass& c);

    Colour colorMultiplier() const { return colorMultiplier_; }
    void setColorMultiplier(Colour multiplier);

    // An action that tints the node's sprite, which gets this effect if it has none.
    static UTweenActionPtr ColorTo(float duration, Colour multiplier);

private:
    void onEnable() override;
    void onDisable() override;

    Ref<SpriteWidget> targetSprite_;
    Colour colorMultiplier_;
    Colour originalShade_;
};

// Steps that a picture goes through, each from picture to picture.
struct Material {
    std::string name;
    std::vector<std::function<Image(const Image&)>> passes;
};

struct PostProcess {
    // Begins with the first pass and ends with the last, so that a single one is applied twice.
    static Image applyMaterial(const Image& source, const Material& material);
};

// Lays a large picture over many sprites, such as a shadow over the pieces of a scene: each is
// multiplied by the part that lies over it.
class TwoTextureBlend final : public Component {
public:
    // Offset and scale are shares of the picture, from its lower left corner.
    void blend(std::shared_ptr<const Image> texture, Vec2 uvOffset, Vec2 uvScale);

private:
    std::shared_ptr<const Sprite> original_;
    std::shared_ptr<const Sprite> blended_;
};

struct TexturesBlendUtility {
    // Lets the camera see exactly the height of the widget, and answers what it sees, so many times
    // smaller.
    static Image makeRectAccordingToWidget(Camera& camera, const Widget& root, int downscaleRatio);
    // Blends each target with what such a camera saw.
    static void blendAll(const std::vector<TwoTextureBlend*>& blendTargets, const Camera& camera,
                         const std::shared_ptr<const Image>& targetTexture);
};

} // namespace framework
