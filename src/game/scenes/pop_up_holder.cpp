#include "game/scenes/pop_up_holder.h"

#include "engine/drawing/screen.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/collider.h"
#include "engine/ui/flight.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch.h"
#include "engine/ui/widget.h"
#include "game/scenes/widgets/fitting_scale.h"
#include "game/scenes/widgets/upright_place.h"

#include <algorithm>
#include <utility>

namespace game {

void PopUpHolder::describe(ComponentClass& c) {
    c.needs<Widget>();
    c.optional("coversScreen", &PopUpHolder::coversScreen);
    c.optional("forceFadeIn", &PopUpHolder::forceFadeIn);
    c.optional("moveBottomToTop", &PopUpHolder::moveBottomToTop);
}

Vec2 PopUpHolder::outside() const {
    const Widget& widget = *object().find<Widget>();
    auto* panel = object().findInParents<Panel>();
    Box screen = panel ? panel->box() : Box();
    Vec2 size = widget.box().size() * object().localScale().x; // less in a narrow window
    auto distance = [](float ofScreen, float own) {
        return std::max((ofScreen + own) / 2, 2 * own);
    };
    return moveBottomToTop ? Vec2{0, distance(screen.height(), size.y)}
                           : Vec2{distance(screen.width(), size.x), 0};
}

void PopUpHolder::fitScreen() {
    constexpr float ornaments = 150; // beside the frame
    fittedTo_ = screen().size;
    UprightPlace::arrange(object());
    auto* panel = object().findInParents<Panel>();
    auto* widget = object().find<Widget>();
    if (!panel || !widget || coversScreen) {
        return;
    }
    float needed = static_cast<float>(widget->width()) + ornaments;
    float scale = fittingScale(*panel, needed);
    if (isWindowUpright()) { // what stands side by side elsewhere may lie one below the other
        float height = static_cast<float>(widget->height()) + ornaments;
        scale = std::min(scale, panel->box().height() / height);
    }
    object().setLocalScale(fullSize_ * scale);
    widget->updateAnchors(); // as near to its edge as before
}

void PopUpHolder::onStart() {
    if (hideStarted_) {
        return;
    }
    fullSize_ = object().localScale();
    fitScreen();
    auto& node = object().findOrAdd<UTweenable>();
    place_ = node.getPosition();
    if (!isAskedFor) {
        unread_ = uiTouches().keepFromClicks(object());
    }
    if (fades()) {
        node.setAlphaWidget(0);
        play(FadeToWidget(0.4f, 1), bind(this, &PopUpHolder::arrive));
    } else {
        node.setPosition(place_ - outside());
        flight_ = uiTouches().follow(Flight(object(), place_));
        play(Ease(Easing::EaseOutBack(), MoveTo(0.8f, place_)), bind(this, &PopUpHolder::arrive));
    }
}

void PopUpHolder::arrive() {
    flight_ = unread_ = nullptr;
    hasArrived_ = true;
    signalOnMoveInFinished.Invoke();
}

// The player may pull at the window or turn it while this is open, and would lose the buttons on its right.
// Where it flies to may then be elsewhere, so it is there at once.
void PopUpHolder::onUpdate() {
    if (hideStarted_ || fittedTo_ == screen().size) {
        return;
    }
    auto& node = object().findOrAdd<UTweenable>();
    bool isFlying = !hasArrived_ && !fades();
    if (isFlying) {
        object().findOrAdd<UTweenManager>().stopAllActions(&node);
        node.setPosition(place_);
    }
    fitScreen();
    place_ = node.getPosition();
    if (isFlying) {
        arrive();
    }
}

void PopUpHolder::hide(CallbackVoid done) {
    if (std::exchange(hideStarted_, true)) {
        return;
    }
    flight_ = nullptr;
    for (BoxCollider* touchable : object().findAllInChildren<BoxCollider>()) {
        touchable->setEnabled(false); // all is decided
    }
    for (UprightPlace* place : object().findAllInChildren<UprightPlace>()) {
        place->setEnabled(false); // or a turn of the window would bring it back
    }
    auto& node = object().findOrAdd<UTweenable>();
    object().findOrAdd<UTweenManager>().stopAllActions(&node);
    if (coversScreen) {
        play(FadeToWidget(0.2f, 0), std::move(done));
    } else {
        Vec2 place = hasArrived_ ? node.getPosition() : place_;
        play(MoveTo(0.2f, place + outside()), std::move(done));
    }
}

void PopUpHolder::play(UTweenActionPtr action, CallbackVoid done) {
    object().findOrAdd<UTweenManager>().runAction(&object().findOrAdd<UTweenable>(),
                                                  action->then(CallFunc(std::move(done))));
}

} // namespace game
