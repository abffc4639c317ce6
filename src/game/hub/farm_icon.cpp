#include "game/hub/farm_icon.h"

#include "engine/objects/field_kinds.h"

namespace game {

void FarmIcon::describe(ComponentClass& c) {
    GGButton::describe(c);
    c.optional("arrow", &FarmIcon::arrow_);
}

void FarmIcon::onClick() {
    GGButton::onClick();
    hideArrow();
}

void FarmIcon::setArrowShown(bool shown) {
    if (arrow_) {
        arrow_->object().setActive(shown);
    }
}

} // namespace game
