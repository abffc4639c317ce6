/*
 * Fades a cover over the farm in and out and keeps its object inactive in between. show and hide
 * run their tweens on the same node and stop what runs there first, so the latest call decides.
 */
#include "game/farm/story/some_time_later_viewer.h"

#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/ui/widget.h"
#include "framework/tweens/tween_manager.h"

namespace game {

void SomeTimeLaterViewer::describe(ComponentClass& c) {
    c.required("tween", &SomeTimeLaterViewer::tween);
    c.required("background", &SomeTimeLaterViewer::background);
}

void SomeTimeLaterViewer::onWake() { object().setActive(false); }

void SomeTimeLaterViewer::show(CallbackVoid callback) {
    // Only a cover that was inactive starts from 0. If show comes during a hide, it fades on from
    // the alpha reached so far, without a jump.
    if (!object().isActive()) {
        object().setActive(true);
        background->setAlpha(0);
    }
    UTweenable& node = background->object().findOrAdd<UTweenable>();
    tween->stopAllActions(&node);
    tween->runAction(&node, FadeToWidget(0.4f, 1)->then(DelayTime(0.5f))->then(CallFunc(callback)));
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
    tween->runAction(&node,
                     FadeToWidget(0.3f, 0)->then(DelayTime(0.1f))->then(CallFunc([this, callback] {
                         // Deactivated before the callback, so a show called from there isn't
                         // undone afterwards.
                         object().setActive(false);
                         if (callback) {
                             callback();
                         }
                     })));
}

} // namespace game
