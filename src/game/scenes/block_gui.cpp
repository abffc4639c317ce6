#include "game/scenes/block_gui.h"

#include "engine/objects/object.h"
#include "engine/ui/button.h"
#include "engine/ui/collider.h"
#include "game/farm/map/iso_input.h"

#include <utility>

namespace game {

// A button that shows it switches its collider itself.
void BlockGUI::setTouchable(BoxCollider& collider, bool touchable) const {
    auto* button = look_ == Buttons::LookDisabled ? collider.object().find<Button>() : nullptr;
    if (button) {
        button->setEnabled(touchable);
    } else {
        collider.setEnabled(touchable);
    }
}

BlockGUI::BlockGUI(const Object& root, Buttons look) : look_(look) {
    blockLayer(root);
    blockMap();
}

void BlockGUI::blockLayer(const Object& root) {
    for (BoxCollider* collider : root.findAllInChildren<BoxCollider>()) {
        if (collider->enabled()) {
            setTouchable(*collider, false);
            colliders_.push_back(collider);
        }
    }
}

void BlockGUI::ignoreLayer(const Object& root) {
    for (BoxCollider* collider : root.findAllInChildren<BoxCollider>()) {
        setTouchable(*collider, true);
    }
}

void BlockGUI::unblockGUI() {
    for (const Ref<BoxCollider>& collider : colliders_) {
        if (collider) {
            setTouchable(*collider, true);
        }
    }
    colliders_.clear();
    unblockMap();
}

void BlockGUI::blockMap() {
    map_ = IsoInput::currentInput();
    if (map_) {
        ignoredDrag_ = std::exchange(map_->ignoreDrag, true);
        ignoredZoom_ = std::exchange(map_->ignoreZoom, true);
        allowedClick_ =
            std::exchange(map_->tutorialAllowClick, [](IsoTransform&) { return false; });
    }
}

void BlockGUI::unblockMap() {
    if (Ref<IsoInput> map = std::exchange(map_, nullptr)) {
        map->ignoreDrag = ignoredDrag_;
        map->ignoreZoom = ignoredZoom_;
        map->tutorialAllowClick = std::move(allowedClick_);
    }
}

} // namespace game
