#include "game/farm/story/some_time_later_viewer.h"

#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/ui/label.h"
#include "framework/tweens/tween_manager.h"

namespace game {

void SomeTimeLaterViewer::describe(ComponentClass& c) {
    c.required("tween", &SomeTimeLaterViewer::tween);
    c.required("background", &SomeTimeLaterViewer::background);
    c.required("text", &SomeTimeLaterViewer::text);
}

void SomeTimeLaterViewer::onWake() { object().setActive(false); }

void SomeTimeLaterViewer::show(bool isNight, CallbackVoid callback) {
    if (!object().isActive()) { // a night grows darker, without a flash of day
        object().setActive(true);
        background->setAlpha(0);
    }
    text->object().setActive(!isNight);
    UTweenable& node = background->object().findOrAdd<UTweenable>();
    tween->stopAllActions(&node);
    tween->runAction(
        &node,
        FadeToWidget(0.4f, isNight ? 0.52f : 1)->then(DelayTime(0.5f))->then(CallFunc(callback)));
}

void SomeTimeLaterViewer::hide(CallbackVoid callback) {
    if (!object().isActive()) {
        if (callback) {
            callback();
        }
        return;
    }
    UTweenable& node = background->object().findOrAdd<UTweenable>();
    tween->stopAllActions(&node);
    tween->runAction(&node, FadeToWidget(0.3f, 0)->then(CallFunc([this, callback] {
        object().setActive(false);
        if (callback) {
            callback();
        }
    })));
}

} // namespace game
