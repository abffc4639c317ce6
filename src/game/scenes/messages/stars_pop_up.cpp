#include "game/scenes/messages/stars_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "game/scenes/messages/message_pop_up.h"

namespace game {

void StarsPopUp::describe(ComponentClass& c) {
    c.required("tween", &StarsPopUp::tween_);
    c.required("item1", &StarsPopUp::item1_);
    c.required("item2", &StarsPopUp::item2_);
    c.required("item3", &StarsPopUp::item3_);
    c.required("arrow1", &StarsPopUp::arrow1_);
    c.required("arrow2", &StarsPopUp::arrow2_);
    c.required("arrow3", &StarsPopUp::arrow3_);
}

void StarsPopUp::create(GameScene& parent, CallbackVoid onClose) {
    MessagePopUp::createPopUp(parent, "StarsPopUp", {.onClose = onClose, .onButtonClick = onClose});
}

void StarsPopUp::onStart() {
    float delay = 0; // short: one reads it in a second
    for (const Ref<UTweenable>& node : {item1_, arrow1_, item2_, arrow2_, item3_, arrow3_}) {
        node->setScale({0, 0});
        tween_->runAction(node,
                          DelayTime(delay)->then(Ease(Easing::EaseOutBack(), ScaleTo(0.25f, 1))));
        delay += 0.1f;
    }
}

} // namespace game
