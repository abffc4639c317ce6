#include "framework/ui/fit_to_width.h"

#include "engine/drawing/screen.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/panel.h"

#include <algorithm>

namespace framework {

void FitToWidth::describe(ComponentClass& c) {
    c.optional("neededWidth", &FitToWidth::neededWidth);
}

float FitToWidth::fit(Object& part, float neededWidth) {
    float scale = std::min(1.0f, part.findInParents<UiRoot>()->box().width() / neededWidth);
    part.setLocalScale({scale, scale, 1});
    for (AnchoredRectangle* inside : part.findAllInChildren<AnchoredRectangle>()) {
        inside->updateAnchors();
    }
    return scale;
}

void FitToWidth::onEnable() { fittedTo_ = {}; }

void FitToWidth::onLateUpdate() {
    if (fittedTo_ != screen().size) {
        fittedTo_ = screen().size;
        fit(object(), neededWidth);
    }
}

} // namespace framework
