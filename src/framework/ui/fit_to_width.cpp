/*
 * Shrinks an object evenly until the width it needs fits into the root's box, once for each new
 * screen size. The size last fitted to is remembered, and clearing it makes the next late update
 * fit again.
 */
#include "framework/ui/fit_to_width.h"

#include "engine/drawing/screen.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/panel.h"

#include <algorithm>
#include <utility>

namespace framework {

void FitToWidth::describe(ComponentClass& c) {
    c.optional("neededWidth", &FitToWidth::neededWidth);
    c.optional("widthBesideCorners", &FitToWidth::widthBesideCorners);
    c.optional("scaleBelowCorners", &FitToWidth::scaleBelowCorners);
}

float FitToWidth::fit(Object& part, float neededWidth) {
    // A box of 1440 for a needed 1920 gives 0.75; a box of 2400 gives 1, as nothing is enlarged.
    float scale = std::min(1.0f, part.findInParents<UiRoot>()->box().width() / neededWidth);
    part.setLocalScale({scale, scale, 1});
    for (AnchoredRectangle* inside : part.findAllInChildren<AnchoredRectangle>()) {
        inside->updateAnchors();
    }
    return scale;
}

void FitToWidth::onEnable() { fittedTo_ = {}; }

void FitToWidth::fitAgain() {
    if (std::exchange(fittedTo_, {}) != Vec2()) { // or it does so soon by itself
        onLateUpdate();
    }
}

void FitToWidth::onLateUpdate() {
    if (fittedTo_ != screen().size) {
        fittedTo_ = screen().size;
        float width = object().findInParents<UiRoot>()->box().width();
        bool isBesideCorners = width >= widthBesideCorners;
        // The limit is expressed as a needed width: at a width of 1600 and a limit of 0.8 that is
        // 2000, and 1600 / 2000 gives 0.8 again, where 1920 would have given 0.83.
        fit(object(),
            isBesideCorners ? neededWidth : std::max(neededWidth, width / scaleBelowCorners));
    }
}

} // namespace framework
