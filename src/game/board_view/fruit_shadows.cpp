/*
 * Draws a flattened glow under each piece that lies in the same zone as this widget. On waking it
 * looks up the board animation among its parents and the glow sprite. Each draw then walks the
 * pieces anew, so the shadows follow every move, scaling and fading without any state of their
 * own.
 */
#include "game/board_view/fruit_shadows.h"

#include "engine/drawing/painter.h"
#include "engine/drawing/sprite_library.h"
#include "game/board_view/basic_animation.h"

namespace game {

void FruitShadows::onWake() {
    animation_ = object().findInParents<BasicAnimation>();
    shadow_ = findSprite("effects/glow");
}

void FruitShadows::draw(Painter& painter) const {
    if (!animation_ || !shadow_) {
        return;
    }
    const Object* zone = object().parent();
    animation_->pieces.forEach([&](int /*id*/, const TableSprite& sprite) {
        if (sprite.object().parent() != zone) {
            return; // it flies
        }
        const UTweenable& node = *sprite.node;
        float size = static_cast<float>(animation_->fruit_width) * node.getScale().x;
        // A piece 100 wide at scale 1 gets a shadow 100 by 33, its middle 3 to the right and 40
        // down; at half scale all of this halves.
        Vec2 below{size * 0.03f, size * -0.4f};
        painter.sprite(*shadow_, Box::around(node.getPosition() + below, {size, size / 3}),
                       {0.17f, 0.08f, 0.35f, 0.5f * node.getAlphaWidget()});
    });
}

} // namespace game
