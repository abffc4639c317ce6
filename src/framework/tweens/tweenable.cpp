/*
 * Gives tween actions one way to read and write the values of an object, whether they lie on the
 * object itself or on one of its components. Components are looked up when first needed and then
 * remembered, and the rotation is kept here as a plain number. The node also holds the actions
 * that run on it and stops them when it is destroyed.
 */
#include "framework/tweens/tweenable.h"

#include "engine/drawing/renderer.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/sprite_widget.h"
#include "engine/values/enum_names.h"
#include "engine/values/log.h"
#include "framework/tweens/tween_manager.h"

#include <fmt/format.h>

#include <stdexcept>

namespace framework {

void UTweenable::describe(ComponentClass& c) {
    c.optional("AnchoredUIWidgetMode", &UTweenable::AnchoredUIWidgetMode);
}

// A search that finds nothing is made again at the next call, so a component that is added later
// is still found.
template <class T> T* UTweenable::find(Ref<T>& cached) const {
    if (!cached) {
        cached = object().find<T>();
    }
    return cached.get();
}

// Within a running action the manager catches this exception, logs it and stops that action; any
// other caller gets it himself.
template <class T> T& UTweenable::need(Ref<T>& cached) const {
    if (T* found = find(cached)) {
        return *found;
    }
    throw std::runtime_error(fmt::format("{} has no {}", object().name(), className<T>()));
}

Vec2 UTweenable::getPosition() const { return object().localPosition().xy(); }
void UTweenable::setPosition(Vec2 position) {
    Vec3 old = object().localPosition();
    if (AnchoredUIWidgetMode) {
        // The widget takes a distance, not a place: from (100, 50) to (130, 50) it is moved by
        // (30, 0).
        need(rectangle_).moveBy(position - old.xy());
    } else {
        object().setLocalPosition({position, old.z});
    }
}

Vec2 UTweenable::getScale() const { return object().localScale().xy(); }
void UTweenable::setScale(Vec2 scale) { object().setLocalScale({scale, object().localScale().z}); }

float UTweenable::getRotation() const {
    // The object is asked once, and from then on the number kept here counts. So a turn from 350
    // to 370 degrees goes on from 370, even if the object reports 10. A rotation set past this
    // class is not noticed afterwards.
    if (!rotation_) {
        rotation_ = object().localRotation().z;
    }
    return *rotation_;
}
void UTweenable::setRotation(float rotation) {
    rotation_ = rotation;
    Vec3 angles = object().localRotation();
    object().setLocalRotation({angles.x, angles.y, rotation});
}

float UTweenable::getAlphaWidget() const { return need(rectangle_).alpha(); }
void UTweenable::setAlphaWidget(float alpha) { need(rectangle_).setAlpha(alpha); }

float UTweenable::getAlphaSprite() const { return need(sprite_).colour.a; }
void UTweenable::setAlphaSprite(float alpha) { need(sprite_).colour.a = alpha; }

// Red stands for the shade, as the setter gives all three channels the same value. A sprite with
// another tint turns grey at the first write; its alpha stays.
float UTweenable::getColorSprite() const { return need(sprite_).colour.r; }
void UTweenable::setColorSprite(float color) {
    Colour& colour = need(sprite_).colour;
    colour = {color, color, color, colour.a};
}

float UTweenable::getColorSprite2D() const { return need(sprite2D_).colour().r; }
void UTweenable::setColorSprite2D(float color) {
    SpriteWidget& sprite = need(sprite2D_);
    sprite.setColour({color, color, color, sprite.alpha()});
}

float UTweenable::getProgressValue() const { return need(progressBar_).value(); }
void UTweenable::setProgressValue(float value) { need(progressBar_).setValue(value); }

void UTweenable::UpdateAnchors() {
    // Unlike the setters, this leaves an object without such a component alone.
    if (AnchoredRectangle* rectangle = find(rectangle_)) {
        rectangle->updateAnchors();
    }
}

void UTweenable::debugFindDuplicateActions(const UTweenAction& action) const {
    if (action._field == UTweenAction::None) {
        return;
    }
    for (const UTweenActionPtr& running : _actions) {
        if (running->_field == action._field) {
            logWarning(fmt::format("Action Duplicate field={} runningTag={} newTag={}/{}",
                                   enumName(action._field), running->tag, action.tag,
                                   object().name()));
        }
    }
}

void UTweenable::onDestroy() {
    if (!_manager) {
        return;
    }
    // The list is taken away before the walk, since stopping raises events whose listeners may
    // reach this node's actions.
    std::vector<UTweenActionPtr> actions = std::move(_actions);
    for (auto action = actions.rbegin(); action != actions.rend(); ++action) {
        _manager->stopAction(*action);
    }
}

} // namespace framework
