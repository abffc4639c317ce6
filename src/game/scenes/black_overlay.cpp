#include "game/scenes/black_overlay.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/widget.h"
#include "framework/tweens/tween_manager.h"

namespace game {

namespace {

// Rounding must leave no bright line along the edges.
constexpr float overhang = 5;
constexpr float fadeSeconds = 0.2f;

} // namespace

void BlackOverlay::describe(ComponentClass& c) {
    c.optional("shownOnCreate", &BlackOverlay::shownOnCreate);
    c.optional("targetAlpha", &BlackOverlay::targetAlpha);
}

void BlackOverlay::onWake() {
    if (auto* rectangle = object().find<AnchoredRectangle>()) {
        if (Ref<Object> covered = rectangle->filledObject()) {
            rectangle->fill(*covered, overhang);
        }
        rectangle->setAlpha(0);
    }
    if (shownOnCreate) {
        show();
    } else {
        object().setActive(isShown_);
    }
}

void BlackOverlay::show() {
    isShown_ = true;
    object().setActive(true);
    fadeTo(object(), fadeSeconds, targetAlpha);
}

void BlackOverlay::hide() {
    isShown_ = false;
    fadeTo(object(), fadeSeconds, 0);
}

void BlackOverlay::onClick() {
    if (isShown_) {
        signalOnClick.Invoke();
    }
}

} // namespace game
