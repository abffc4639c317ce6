#include "game/scenes/pop_up_holder.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"

#include <algorithm>
#include <utility>

namespace game {

namespace {

struct PopUpStyleSheet {
    int width = 0;
    int height = 0;
    float raised = 0;
};

PopUpStyleSheet styleOf(PopUpHolder::Size size) {
    switch (size) {
    case PopUpHolder::Size::Small:
        return {858, 1010};
    case PopUpHolder::Size::Big:
        return {1434, 894, 34};
    case PopUpHolder::Size::BigSquare:
        return {1146, 1010};
    case PopUpHolder::Size::SmallRectangle:
        return {717, 447};
    case PopUpHolder::Size::MiddleRectangle:
        return {1004, 626};
    default:
        return {};
    }
}

} // namespace

void PopUpHolder::describe(ComponentClass& c) {
    c.optional("popUpSize", &PopUpHolder::popUpSize);
    c.optional("forceFadeIn", &PopUpHolder::forceFadeIn);
    c.optional("moveBottomToTop", &PopUpHolder::moveBottomToTop);
}

void PopUpHolder::onWake() {
    auto& widget = object().findOrAdd<Widget>();
    PopUpStyleSheet style = styleOf(popUpSize);
    if (popUpSize == Size::BlackPopUp && object().parent()) {
        widget.fill(*object().parent());
    } else if (style.width > 0) {
        widget.setSize(style.width, style.height);
        object().setLocalPosition({0, style.raised});
    }
    place_ = object().localPosition().xy();
}

Vec2 PopUpHolder::outside() const {
    const Widget& widget = *object().find<Widget>();
    auto* panel = object().findInParents<Panel>();
    Box screen = panel ? panel->box() : Box();
    auto distance = [](float ofScreen, int own) {
        return std::max((ofScreen + static_cast<float>(own)) / 2, 2.0f * static_cast<float>(own));
    };
    return moveBottomToTop ? Vec2{0, distance(screen.height(), widget.height())}
                           : Vec2{distance(screen.width(), widget.width()), 0};
}

void PopUpHolder::onStart() {
    if (hideStarted_) {
        return;
    }
    auto& node = object().findOrAdd<UTweenable>();
    CallbackVoid arrived = [this] { signalOnMoveInFinished.Invoke(); };
    if (popUpSize == Size::BlackPopUp || forceFadeIn) {
        node.setAlphaWidget(0);
        play(FadeToWidget(0.4f, 1), arrived);
    } else {
        place_ = node.getPosition();
        node.setPosition(place_ - outside());
        play(Ease(Easing::EaseOutBack(), MoveTo(0.8f, place_)), arrived);
    }
}

void PopUpHolder::hide(CallbackVoid done) {
    if (std::exchange(hideStarted_, true)) {
        return;
    }
    auto& node = object().findOrAdd<UTweenable>();
    object().findOrAdd<UTweenManager>().stopAllActions(&node);
    if (popUpSize == Size::BlackPopUp) {
        play(FadeToWidget(0.2f, 0), std::move(done));
    } else {
        play(MoveTo(0.2f, place_ + outside()), std::move(done));
    }
}

void PopUpHolder::play(UTweenActionPtr action, CallbackVoid done) {
    object().findOrAdd<UTweenManager>().runAction(&object().findOrAdd<UTweenable>(),
                                                  action->then(CallFunc(std::move(done))));
}

} // namespace game
