#include "game/hub/hub_rows.h"

#include "engine/drawing/screen.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/rectangle.h"
#include "framework/ui/fit_to_width.h"

#include <utility>

namespace game {

void HubRows::describe(ComponentClass& c) { c.required("lowered", &HubRows::lowered_); }

void HubRows::onEnable() { fittedTo_ = {}; }

void HubRows::onLateUpdate() {
    constexpr float neededWidth = 1860;
    constexpr float neededInTwoRows = 1380;
    constexpr float rowHeight = 140;
    if (fittedTo_ == screen().size) {
        return;
    }
    fittedTo_ = screen().size;
    bool isUpright = fittedTo_.x < fittedTo_.y;
    if (std::exchange(areLowered_, isUpright) != isUpright) {
        for (const Ref<engine::AnchoredRectangle>& row : lowered_) {
            row->moveBy({0, isUpright ? -rowHeight : rowHeight});
        }
    }
    framework::FitToWidth::fit(object(), isUpright ? neededInTwoRows : neededWidth);
}

} // namespace game
