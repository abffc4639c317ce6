#pragma once

#include "engine/drawing/sprite.h"
#include "engine/ui/widget.h"

#include <memory>

namespace engine {

enum class Mirror { None, Horizontal, Vertical, Both };

// Shows a sprite, stretched to its size; one with borders keeps these as they are.
class SpriteWidget : public Widget {
public:
    static void describe(ComponentClass& c);

    const std::shared_ptr<const Sprite>& sprite() const { return sprite_; }
    void setSprite(std::shared_ptr<const Sprite> sprite) { sprite_ = std::move(sprite); }
    Mirror mirror() const { return mirror_; }
    void setMirror(Mirror mirror) { mirror_ = mirror; }
    // Shrinks the picture within the widget to its own shape.
    bool fixedAspect() const { return fixedAspect_; }
    void setFixedAspect(bool fixed) { fixedAspect_ = fixed; }

    void draw(Painter& painter) const override;

private:
    void drawSliced(Painter& painter, const Box& place) const;

    std::shared_ptr<const Sprite> sprite_;
    Mirror mirror_ = Mirror::None;
    bool fixedAspect_ = false;
};

} // namespace engine
