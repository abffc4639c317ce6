/*
 * Turns an arrow to its angle and swings its picture to and fro. The rotation is on one node and
 * the swing on another below it, so the swing follows whatever angle is set, even while it runs.
 * At the start the size comes first, then the angle, then the swing.
 */
#include "game/scenes/tutorial/tutorial_arrow.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/widget.h"
#include "framework/tweens/tween_manager.h"

namespace game {

void TutorialArrow::describe(ComponentClass& c) {
    c.required("tween", &TutorialArrow::tween);
    c.required("rotate", &TutorialArrow::rotate);
    c.required("move", &TutorialArrow::move);
    c.optional("disableAnimation", &TutorialArrow::disableAnimation);
    c.optional("angle", &TutorialArrow::angle);
    c.optional("animateAmplitude", &TutorialArrow::animateAmplitude);
}

void TutorialArrow::setAngle(float degrees) {
    angle = degrees;
    rotate->setRotation(degrees);
}

void TutorialArrow::fitSize() {
    const Widget& whole = *object().find<Widget>();
    move->object().find<Widget>()->setSize(whole.width(), whole.height());
}

void TutorialArrow::onStart() {
    fitSize();
    setAngle(angle);
    if (!disableAnimation) {
        auto width = static_cast<float>(object().find<Widget>()->width());
        // The width is read once: 50 with an amplitude of 0.1 swings 5 units out and back, 0.8
        // seconds each way.
        tween->runAction(
            move,
            RepeatForever(MoveTo(0.8f, {animateAmplitude * width, 0})->then(MoveTo(0.8f, Vec2()))));
    }
}

} // namespace game
