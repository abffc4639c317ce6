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

bool StarsPopUp::create(GameScene& parent, CallbackVoid onClose) {
    return MessagePopUp::createPopUp(parent, "StarsPopUp",
                                     {.onClose = onClose, .onButtonClick = onClose});
}

void StarsPopUp::onStart() {
    struct Entry {
        Ref<UTweenable> node;
        float duration;
    };
    float delay = 0;
    for (const Entry& entry : {Entry{item1_, 0.1f},
                               {arrow1_, 0.9f},
                               {item2_, 0.7f},
                               {arrow2_, 0.9f},
                               {item3_, 0.7f},
                               {arrow3_, 0.9f}}) {
        entry.node->setScale({0, 0});
        tween_->runAction(entry.node, DelayTime(delay)->then(
                                          Ease(Easing::EaseOutBack(), ScaleTo(entry.duration, 1))));
        delay += entry.duration;
    }
}

} // namespace game
