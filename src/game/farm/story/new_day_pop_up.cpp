#include "game/farm/story/new_day_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/tweens/tween_manager.h"
#include "game/scenes/game_scene.h"

namespace game {

void NewDayPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("tween", &NewDayPopUp::tween_);
    c.required("titleItem", &NewDayPopUp::titleItem_);
}

Task<bool> NewDayPopUp::show(GameScene& parent) {
    TaskSource<bool> answer;
    openPopUp<NewDayPopUp>(
        parent, "NewDayPopUp",
        [answer](NewDayPopUp& popUp) {
            popUp.signalOnHide.AddOnce([answer] { answer.complete(true); });
        },
        [answer] { answer.complete(false); });
    return answer.task();
}

void NewDayPopUp::onStart() {
    titleItem_->setScale({0, 0});
    tween_->runAction(titleItem_,
                      DelayTime(0.1f)->then(Ease(Easing::EaseOutBack(), ScaleTo(1.4f, 1))));
    tween_->delayTime(2.5f, [this] {
        if (!hideStarted()) {
            hideInitiated();
        }
    });
}

} // namespace game
