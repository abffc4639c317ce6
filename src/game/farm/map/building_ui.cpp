#include "game/farm/map/building_ui.h"

#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "framework/tweens/tween_manager.h"
#include "game/farm/map/building_ui_panel.h"

#include <utility>

namespace game {

void BuildingUI::describe(ComponentClass& c) {
    c.required("node", &BuildingUI::node);
    c.required("widget", &BuildingUI::widget);
}

Vec2 BuildingUI::getTargetPosition() const {
    auto height = static_cast<float>(widget->height());
    return {0, (height - parentPanel->getScreenSize().y) / 2 + BOTTOM_SCREEN_PADDING};
}

Vec2 BuildingUI::getHiddenPosition(Vec2 target) const {
    return target - Vec2{0, 1.5f * static_cast<float>(widget->height())};
}

void BuildingUI::defaultShowAnimation(CallbackVoid callback) {
    Vec2 target = getTargetPosition();
    node->setPosition(getHiddenPosition(target));
    slideTo(target, std::move(callback));
}

void BuildingUI::defaultHideAnimation(bool destroyOnEnd) {
    slideTo(getHiddenPosition(getTargetPosition()), [=, self = Ref<BuildingUI>(this)] {
        if (self && destroyOnEnd) {
            self->object().destroy();
        }
    });
}

void BuildingUI::slideTo(Vec2 position, CallbackVoid callback) {
    UTweenManager& tween = *parentPanel->tween;
    tween.stopAllActionsByField(node, UTweenAction::Field::Position);
    UTweenActionPtr slide = MoveTo(SlideSeconds, position);
    tween.runAction(node, callback ? slide->then(CallFunc(std::move(callback))) : slide);
}

} // namespace game
