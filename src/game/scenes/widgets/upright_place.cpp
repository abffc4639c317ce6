#include "game/scenes/widgets/upright_place.h"

#include "engine/drawing/screen.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/widget.h"
#include "framework/ui/fit_to_width.h"

#include <utility>

namespace game {

namespace {

template <class T> void change(T& value, std::optional<T>& other) {
    if (other) {
        std::swap(value, *other);
    }
}

} // namespace

bool isWindowUpright() { return screen().size.x < screen().size.y; }

void UprightPlace::describe(ComponentClass& c) {
    c.optional("position", &UprightPlace::position_);
    c.optional("rotation", &UprightPlace::rotation_);
    c.optional("scale", &UprightPlace::scale_);
    c.optional("size", &UprightPlace::size_);
    c.optional("left", &UprightPlace::left_);
    c.optional("right", &UprightPlace::right_);
    c.optional("bottom", &UprightPlace::bottom_);
    c.optional("top", &UprightPlace::top_);
    c.optional("alignment", &UprightPlace::alignment_);
    c.optional("clipRegion", &UprightPlace::clipRegion_);
    c.optional("cellWidth", &UprightPlace::cellWidth_);
    c.optional("cellHeight", &UprightPlace::cellHeight_);
    c.optional("cellsInLine", &UprightPlace::cellsInLine_);
    c.optional("neededWidth", &UprightPlace::neededWidth_);
}

void UprightPlace::arrange(Object& top) {
    for (UprightPlace* place : top.findAllInChildren<UprightPlace>(Search::All)) {
        place->follow();
    }
}

void UprightPlace::follow() {
    Object& here = object();
    auto* list = here.find<ScrollView>();
    if (!widePosition_) {
        widePosition_ = here.localPosition();
        if (list) { // which somebody may have pulled
            *widePosition_ += list->panel().clipOffset();
        }
        wideRotation_ = here.localRotation();
        wideScale_ = here.localScale();
        isAnchored_ = left_.target || right_.target || bottom_.target || top_.target;
    }
    if (isTaken_ == isWindowUpright()) {
        return;
    }
    isTaken_ = !isTaken_;
    if (position_ || isAnchored_ || list) { // others may be on their way, and go on
        here.setLocalPosition(isTaken_ && position_ ? *position_ : *widePosition_);
    }
    if (rotation_) {
        here.setLocalRotation(isTaken_ ? Vec3{0, 0, *rotation_} : wideRotation_);
    }
    if (scale_) {
        here.setLocalScale(isTaken_ ? Vec3{*scale_, *scale_, 1} : wideScale_);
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
    if (auto* label = here.find<Label>(); label && alignment_) {
        label->setAlignment(std::exchange(*alignment_, label->alignment()));
    }
    if (auto* fit = here.find<FitToWidth>(); fit && neededWidth_) {
        change(fit->neededWidth, neededWidth_);
        fit->fitAgain();
    }
    if (auto* grid = here.find<Grid>()) {
        change(grid->cellWidth, cellWidth_);
        change(grid->cellHeight, cellHeight_);
        change(grid->cellsInLine, cellsInLine_);
        grid->reposition();
    }
    if (list) { // begins anew, since its rows may lie elsewhere
        Panel& panel = list->panel();
        if (clipRegion_) {
            panel.setClipRegion(std::exchange(*clipRegion_, panel.clipRegion()));
        }
        panel.setClipOffset({});
        layOutLater(bind(list, &ScrollView::resetPosition));
    }
}

} // namespace game
