/*
 * Fits the object to the screen again whenever the screen's size differs from that of the last
 * fit. Enabling forgets the last size and so forces a new fit.
 */
#include "game/scenes/widgets/rows_to_fit.h"

#include "engine/drawing/screen.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/rectangle.h"
#include "framework/ui/fit_to_width.h"
#include "game/scenes/widgets/upright_place.h"

#include <utility>

namespace game {

void RowsToFit::describe(ComponentClass& c) {
    c.required("lowered", &RowsToFit::lowered_);
    c.required("neededWidth", &RowsToFit::neededWidth_);
    c.required("neededInTwoRows", &RowsToFit::neededInTwoRows_);
}

void RowsToFit::onEnable() { fittedTo_ = {}; }

void RowsToFit::onLateUpdate() {
    constexpr float rowHeight = 140;
    if (fittedTo_ == screen().size) {
        return;
    }
    fittedTo_ = screen().size;
    bool isUpright = isWindowUpright();
    // The rows move relative to where they stand, so only a real change may move them: 140 down
    // when the window turns upright, 140 up when it turns back. Doing it at each new size would
    // push them further and further.
    if (std::exchange(areLowered_, isUpright) != isUpright) {
        for (const Ref<engine::AnchoredRectangle>& row : lowered_) {
            row->moveBy({0, isUpright ? -rowHeight : rowHeight});
        }
    }
    framework::FitToWidth::fit(object(), isUpright ? neededInTwoRows_ : neededWidth_);
}

} // namespace game
