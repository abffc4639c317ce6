#pragma once

#include "engine/objects/layout_event.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch.h"
#include "engine/ui/widget.h"

#include <optional>

namespace engine {

// Moves the content of the clipping panel beside it: by the finger, by its own swing, by a spring,
// or by code. The panel's object moves, and its region the other way, so that the window stands
// still.
//
// The finger comes through DragScroll components: on whatever can be touched in the list, and its own. Of
// lists in lists, the nearest one that moves the way that the finger goes takes it.
class ScrollView : public Component {
public:
    static void describe(ComponentClass& c);

    enum class Movement { Horizontal, Vertical, Free };
    Movement movement = Movement::Vertical;
    // The side at which the content stands when it begins, and when it is smaller than the window.
    Pivot contentPivot = Pivot::Top;
    LayoutEvent<> dragStarted;
    LayoutEvent<> dragFinished;

    Panel& panel() const;
    // Around all widgets inside, in the panel's space.
    Box contentBounds() const { return boundsOf(object(), object()); }

    // Whether there is more than the window shows.
    bool shouldMove() const;
    bool canMoveHorizontally() const { return movement != Movement::Vertical; }
    bool canMoveVertically() const { return movement != Movement::Horizontal; }

    void resetPosition();
    void moveRelative(Vec2 distance);
    // Moves the content back into the window, at once or by a spring. Answers whether it had to.
    bool restrictWithinBounds(bool instantly);

    // Towards a local position of the panel's object. `finished` hears whether it came there; false
    // when something else moved the content first.
    void springTo(Vec2 position, float strength, Delegate<bool> finished = {});
    void stopSpring();

    // What DragScroll forwards.
    void press(bool pressed);
    bool takesDrag(Vec2 pixels) const;
    void drag(Vec2 pixels);
    void turnWheel(float notches);

private:
    void onStart() override;
    void onUpdate() override;
    void onDisable() override;
    Vec2 allowed(Vec2 distance) const;
    // How far the content must move to fill the window as well as it can.
    Vec2 correction() const;

    struct Spring {
        Vec2 target;
        float strength;
        Delegate<bool> finished;
    };
    std::optional<Spring> spring_;
    bool pressed_ = false;
    bool dragging_ = false;
    Vec2 swing_; // units a second
    Vec2 movedInFrame_;
    Vec2 windowSize_;
};

// Lets a touchable object scroll the list that it is in.
class DragScroll : public Component, public TouchReceiver {
public:
    static void describe(ComponentClass& c);

    Ref<ScrollView> scrollView; // the one above it, unless another is named

private:
    std::vector<ScrollView*> views() const; // from the inside out
    void onDisable() override;
    void onPress(bool pressed) override;
    void onDrag(Vec2 pixels) override;
    void onWheel(float notches) override;

    Ref<ScrollView> dragged_;
    bool pressed_ = false;
};

} // namespace engine
