#include "game/scenes/block_gui.h"

#include "engine/objects/object.h"
#include "engine/ui/button.h"
#include "engine/ui/collider.h"

namespace game {

namespace {

// A button shows that it can't be pressed, and switches its collider itself.
void setTouchable(BoxCollider& collider, bool touchable) {
    if (auto* button = collider.object().find<Button>()) {
        button->setEnabled(touchable);
    } else {
        collider.setEnabled(touchable);
    }
}

} // namespace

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
}

} // namespace game
