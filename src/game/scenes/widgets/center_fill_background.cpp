/*
 * Sets the height of a picture from the root's height and the screen's proportions, once at start
 * and again whenever refresh is called.
 */
#include "game/scenes/widgets/center_fill_background.h"

#include "engine/drawing/screen.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite_widget.h"
#include "engine/values/log.h"

#include <algorithm>
#include <cmath>

namespace game {

namespace {

constexpr int overhang = 2; // so that rounding leaves no line

} // namespace

void CenterFillBackground::describe(ComponentClass& c) {
    c.optional("background", &CenterFillBackground::background);
    c.optional("root", &CenterFillBackground::root);
}

void CenterFillBackground::refresh() {
    const std::shared_ptr<const Sprite> sprite = background ? background->sprite() : nullptr;
    if (!root || !sprite) {
        logError("An attribute was not set");
        return;
    }
    float height = root->box().height();
    // The visible width in the root's units: a root 1000 high on a screen of 2000 by 1000 shows
    // 2000.
    float visibleWidth = height * screen().size.x / screen().size.y;
    if (visibleWidth > static_cast<float>(background->width())) {
        // The height at which the sprite, in its own proportions, is as wide as the view: 2000
        // visible with a sprite of 1000 by 600 gives 1200. The max below keeps it from ending up
        // lower than the root.
        float wanted = visibleWidth * static_cast<float>(sprite->height()) /
                       static_cast<float>(sprite->width());
        height = std::max(height, wanted);
    }
    background->setHeight(static_cast<int>(std::lround(height)) + overhang);
}

} // namespace game
