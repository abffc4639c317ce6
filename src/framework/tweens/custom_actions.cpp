/*
 * Hands out the field numbers that tell kinds of custom actions apart, and builds a move that
 * follows another object and an endless change between two colours.
 */
#include "framework/tweens/custom_actions.h"

namespace framework {

UTweenAction::Field UCustomField::generateField() {
    static std::int32_t nextFieldId = 5000;
    return static_cast<UTweenAction::Field>(nextFieldId++);
}

UTweenActionPtr MoveToTransform::createAction(float duration, Ref<Object> newTransform) {
    auto action = std::make_shared<MoveToTransform>();
    // Read before the reference is moved away; the object must exist here.
    action->targetValue = newTransform->worldPosition();
    action->targetTransform_ = std::move(newTransform);
    return createCustomAction(duration, std::move(action));
}

Vec3 MoveToTransform::getTargetValue() {
    if (targetTransform_) {
        // Stored as well as returned, so that the last place is still known once the object has
        // gone.
        targetValue = targetTransform_->worldPosition();
    }
    return targetValue;
}

UTweenActionPtr WidgetAnimations::createToggleColor(Colour a, Colour b, float duration) {
    // Each leg reads its start colour when it begins, so the first one sets out from whatever the
    // widget shows.
    return RepeatForever(WidgetColorToAction::createAction(duration, b)
                             ->then(WidgetColorToAction::createAction(duration, a)));
}

} // namespace framework
