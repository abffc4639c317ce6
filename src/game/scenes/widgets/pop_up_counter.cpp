/*
 * Looks in each frame for a pop-up among the root objects that has a greater depth and a counter
 * too, and fades its own counter out or back in.
 */
#include "game/scenes/widgets/pop_up_counter.h"

#include "engine/objects/object.h"
#include "framework/tweens/tween_manager.h"
#include "game/scenes/black_overlay.h"
#include "game/scenes/pop_up.h"

#include <algorithm>
#include <utility>

namespace game {

void PopUpCounter::onUpdate() {
    const auto* own = object().findInParents<PopUp>();
    auto coversIt = [own](const Object* root) {
        const auto* popUp = root->find<PopUp>();
        // A pop-up that has begun to hide no longer counts, so this counter returns while the
        // other one leaves.
        return popUp && popUp->myDepth() > own->myDepth() && !popUp->hideStarted() &&
               root->findInChildren<PopUpCounter>();
    };
    bool isCovered = own && std::ranges::any_of(Object::roots(), coversIt);
    // Without this comparison a new fade would start in each frame.
    if (std::exchange(isCovered_, isCovered) != isCovered) {
        fadeTo(object(), BlackOverlay::fadeSeconds, isCovered ? 0.0f : 1.0f);
    }
}

} // namespace game
