/*
 * Sizes the background so that its sprite covers the root's box in its own proportions.
 * setBackground does the sizing and remembers the box it covered; onUpdate compares that with the
 * present one and refreshes when they differ.
 */
#include "game/scenes/widgets/full_screen_background.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite_widget.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace game {

void FullScreenBackground::describe(ComponentClass& c) {
    c.required("background", &FullScreenBackground::background);
}

void FullScreenBackground::refresh() {
    if (background) {
        setBackground(background->sprite());
    }
}

void FullScreenBackground::onUpdate() {
    if (const auto* root = object().findInParents<UiRoot>();
        root && root->box().size() != covered_) {
        refresh();
    }
}

void FullScreenBackground::setBackground(std::shared_ptr<const Sprite> sprite) {
    const UiRoot* root = object().findInParents<UiRoot>();
    if (!background || !sprite || !root) {
        return;
    }
    Vec2 picture(static_cast<float>(sprite->width()), static_cast<float>(sprite->height()));
    // Stored only after the checks above, so while the sprite is still missing onUpdate goes on
    // trying.
    Vec2 screen = covered_ = root->box().size();
    // The larger ratio covers both sides, and the other side juts out: a picture of 1000 by 500 on
    // 1250 by 1000 takes max(1.25, 2) and becomes 2000 by 1000.
    float scale = std::max(screen.x / picture.x, screen.y / picture.y);
    background->setSize(static_cast<int>(std::ceil(picture.x * scale)),
                        static_cast<int>(std::ceil(picture.y * scale)));
    background->setSprite(std::move(sprite));
}

} // namespace game
