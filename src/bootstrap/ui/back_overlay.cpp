/*
 * Stretches a layer over the screen behind a pop-up and lets it take taps only while it is shown.
 * On waking, a layer that starts shown goes through the virtual show, so a derived class's fade
 * begins there too. The flag and the collider change together in show and hide. The dark variant
 * runs the base step first and then tweens its opacity.
 */
#include "bootstrap/ui/back_overlay.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/collider.h"
#include "engine/ui/rectangle.h"
#include "framework/tweens/tween_manager.h"

namespace bootstrap {

namespace {

// Rounding must leave no bright line along the edges.
constexpr float overhang = 5;
constexpr float fadeSeconds = 0.2f;

void setAnchor(Anchor& anchor, float relative, float value) {
    if (anchor.target) {
        anchor.relative = relative;
        anchor.absolute = value;
    }
}

} // namespace

void BackOverlay::describe(ComponentClass& c) {
    c.needs<BoxCollider>();
    c.optional("shownOnCreate", &BackOverlay::shownOnCreate);
    c.optional("additionalOverlay", &BackOverlay::additionalOverlay);
}

void BackOverlay::onWake() {
    if (auto* rectangle = object().find<AnchoredRectangle>()) {
        setAnchor(rectangle->left, 0, -overhang);
        setAnchor(rectangle->right, 1, overhang);
        setAnchor(rectangle->bottom, 0, -overhang);
        setAnchor(rectangle->top, 1, overhang);
    }
    if (shownOnCreate) {
        show();
    } else {
        // A show that came before waking has already set the flag, and so keeps the object active
        // here.
        object().setActive(isShown_);
    }
}

void BackOverlay::show() {
    if (additionalOverlay) {
        additionalOverlay->show();
    }
    isShown_ = true;
    object().setActive(true);
    setTouchable(true);
}

void BackOverlay::hide() {
    if (additionalOverlay) {
        additionalOverlay->hide();
    }
    // The object itself stays active, because derived classes start their fade-out on it after
    // this call.
    isShown_ = false;
    setTouchable(false);
}

void BackOverlay::setTouchable(bool touchable) {
    if (auto* collider = object().find<BoxCollider>()) {
        collider->setEnabled(touchable);
    }
}

void BackOverlay::onClick() {
    if (isShown_) {
        signalOnClick.Invoke();
    }
}

void BlackOverlay::describe(ComponentClass& c) {
    BackOverlay::describe(c);
    c.optional("targetAlpha", &BlackOverlay::targetAlpha);
}

void BlackOverlay::onWake() {
    // This must come before the base wakes: that may call show, whose fade would otherwise start
    // from the alpha set in the layout.
    if (auto* rectangle = object().find<AnchoredRectangle>()) {
        rectangle->setAlpha(0);
    }
    BackOverlay::onWake();
}

void BlackOverlay::show() {
    BackOverlay::show();
    fadeTo(object(), fadeSeconds, targetAlpha);
}

void BlackOverlay::hide() {
    BackOverlay::hide();
    fadeTo(object(), fadeSeconds, 0);
}

} // namespace bootstrap
