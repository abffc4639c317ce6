#pragma once

#include "engine/objects/component.h"
#include "engine/ui/touch.h"

namespace engine {

// Something that can be taken, carried and dropped. By itself it follows the finger from the first
// drag on; derived classes decide when it lets itself be taken and what it does on the way.
class DragItem : public Component, public TouchReceiver {
public:
    bool isPressed() const { return pressed_; }
    bool isDragging() const { return dragging_; }
    // Pixels since the press.
    Vec2 totalDrag() const { return total_; }

    // Takes it now. While it is carried it can't be touched itself, so that what lies below it can.
    void startDragging();

protected:
    void onPress(bool pressed) override;
    void onDrag(Vec2 pixels) final;

private:
    // The finger moves, and nobody has taken it yet.
    virtual void onDragRequested() { startDragging(); }
    virtual void onTaken() {}
    virtual void onCarried(Vec2 pixels);
    // With the touchable object below the finger; nullptr without one, and when something else ended
    // the drag: the item was hidden, or the player left the game.
    virtual void onDropped(Object* /*below*/) {}

    void onDisable() override;
    void makeTouchable(bool touchable);

    bool pressed_ = false;
    bool dragging_ = false;
    Vec2 total_;
};

} // namespace engine
