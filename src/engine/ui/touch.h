#pragma once

#include "engine/objects/object.h"
#include "engine/values/vector.h"

#include <vector>

namespace engine {

// A finger, or the mouse, from its press to its release.
struct UiTouch {
    static constexpr int mouse = -1;

    int finger = mouse;
    Vec2 position;       // in pixels from the window's lower left corner
    Vec2 delta;          // since the last frame
    Vec2 total;          // since the press
    Ref<Object> pressed; // what it went down on
    Ref<Object> over;    // what is below it now
    bool dragging = false;
    bool clicks = true; // until somebody uses the press for something else
};

// Components of a touchable object that derive from this hear what is done to it. Everything from
// the press to the release is told to the object that was pressed, wherever the finger goes.
class TouchReceiver {
public:
    virtual void onPress(bool /*pressed*/) {}
    // Released on the same object.
    virtual void onClick() {}
    // Small movements are no drag.
    virtual void onDragStart() {}
    virtual void onDrag(Vec2 /*pixels*/) {}
    virtual void onDragEnd() {}
    // The dragged object was released here.
    virtual void onDrop(Object& /*dragged*/) {}
    virtual void onHover(bool /*over*/) {}
    virtual void onWheel(float /*notches*/) {}
    // Chosen by a click, until another place is pressed.
    virtual void onSelect(bool /*selected*/) {}

protected:
    ~TouchReceiver() = default;
};

class UiTouches {
public:
    // Nothing is told to anybody while this is off.
    void setEnabled(bool enabled);
    bool isEnabled() const { return enabled_; }
    // Ends all presses now, without clicks or drops.
    void cancel();

    // The one that is being told of, or was last.
    const UiTouch& current() const { return current_; }
    // The press of this object has become something else: its release won't be a click.
    void preventClick(const Object& pressed);
    Vec3 worldPoint() const;
    // What lies below the last touch, or below the mouse while nothing is pressed.
    Object* objectBelow() const { return current_.over.get(); }

    Object* selected() const { return selected_.get(); }
    void select(Object* object);

    // The engine loop's side, once a frame.
    void update();

private:
    UiTouch* find(int finger);
    void press(int finger, Vec2 position);
    void move(int finger, Vec2 position);
    void release(int finger, bool cancelled);
    void hover(Vec2 position);

    bool enabled_ = true;
    UiTouch current_;
    std::vector<UiTouch> active_;
    Ref<Object> hovered_;
    Ref<Object> selected_;
    Vec2 mouse_;
};

UiTouches& uiTouches();

} // namespace engine
