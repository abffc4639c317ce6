#include "game/scenes/block_gui.h"

#include "engine/objects/object.h"
#include "engine/ui/button.h"
#include "engine/ui/collider.h"
#include "engine/values/process_value.h"

namespace game {

namespace {

ProcessValue<Claims> blocks;

} // namespace

// A button that shows it switches its collider itself.
void BlockGUI::setTouchable(BoxCollider& collider, bool touchable) const {
    auto* button = look_ == Buttons::LookDisabled ? collider.object().find<Button>() : nullptr;
    if (button) {
        button->setEnabled(touchable);
    } else {
        collider.setEnabled(touchable);
    }
}

BlockGUI::BlockGUI(const Object& root, Buttons look) : look_(look), screen_(blocks->add()) {
    blockLayer(root);
}

bool BlockGUI::isScreenBlocked() { return blocks->exist(); }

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
    screen_ = nullptr;
}

} // namespace game
