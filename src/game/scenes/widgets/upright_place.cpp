#include "game/scenes/widgets/upright_place.h"

#include "engine/drawing/screen.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/widget.h"

#include <utility>

namespace game {

bool isWindowUpright() { return screen().size.x < screen().size.y; }

void UprightPlace::describe(ComponentClass& c) {
    c.optional("position", &UprightPlace::position_);
    c.optional("size", &UprightPlace::size_);
    c.optional("scale", &UprightPlace::scale_);
    c.optional("left", &UprightPlace::left_);
    c.optional("right", &UprightPlace::right_);
    c.optional("bottom", &UprightPlace::bottom_);
    c.optional("top", &UprightPlace::top_);
}

void UprightPlace::arrange(Object& top) {
    for (UprightPlace* place : top.findAllInChildren<UprightPlace>(Search::All)) {
        place->follow();
    }
}

void UprightPlace::follow() {
    Object& here = object();
    if (!widePosition_) {
        widePosition_ = here.localPosition();
        bool isAnchored = left_.target || right_.target || bottom_.target || top_.target;
        movesThere_ = position_ || isAnchored;
    }
    if (isTaken_ == isWindowUpright()) {
        return;
    }
    isTaken_ = !isTaken_;
    if (movesThere_) { // others may be on their way, and go on
        here.setLocalPosition(isTaken_ && position_ ? *position_ : *widePosition_);
    }
    if (scale_) {
        float scale = std::exchange(*scale_, here.localScale().x);
        here.setLocalScale({scale, scale, 1});
    }
    if (auto* widget = here.find<Widget>()) {
        if (size_) {
            Vec2 size = std::exchange(*size_, {static_cast<float>(widget->width()),
                                               static_cast<float>(widget->height())});
            widget->setSize(static_cast<int>(size.x), static_cast<int>(size.y));
        }
        std::swap(widget->left, left_);
        std::swap(widget->right, right_);
        std::swap(widget->bottom, bottom_);
        std::swap(widget->top, top_);
        widget->updateAnchors();
    }
}

} // namespace game
