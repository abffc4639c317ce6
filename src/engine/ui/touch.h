#pragma once

#include "engine/objects/object.h"
#include "engine/values/claims.h"
#include "engine/values/vector.h"

#include <memory>
#include <vector>

namespace engine {

class Flight;

// A finger, or the mouse, from its press to its release.
struct UiTouch {
    static constexpr int mouse = -1;

    int finger = mouse;
    Vec2 position;         // in pixels from the window's lower left corner
    Vec2 delta;            // since the last frame
    Vec2 total;            // since the press
    Ref<Object> pressed;   // what it went down on
    Vec3 grip;             // and where on it, in its own space
    Ref<Object> over;      // what is below it now
    bool onGround = false; // it went down beside all widgets
    bool isNew = true;     // it went down in this frame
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

// What reaches the land below all widgets in this frame.
struct GroundTouches {
    std::vector<UiTouch> held;
    std::vector<int> tapped; // fingers that were lifted there
    float wheel = 0;
};

// What a press may reach. Widgets are told by it, and what lies below them asks it, so that one rule holds
// for all:
//
//   - From its press to its release a finger belongs to what it went down on. What appears under one that
//     rests there hears nothing of it; and what flies away from under it was clicked all the same.
//   - What flies to its place answers where it is seen, and where it is about to be: see Flight.
//   - While a scene or a pop-up is on its way nothing can be pressed, and what was pressed is let go.
//   - What comes by itself is clicked only once it can be read. Until then nobody can have meant it, but many
//     a finger is still busy with what lay there before.
//   - The second half of a double press is meant for what the first one hit, and clicks nothing that has
//     appeared there since.
class UiTouches {
public:
    // Meanwhile nothing can be pressed.
    [[nodiscard]] Claim pause();
    bool isEnabled() const { return !pauses_.exist(); }
    // Ends all presses now, without clicks or drops.
    void cancel();
    // For as long as something flies; only the newest counts, since it covers the others.
    [[nodiscard]] Claim follow(const Flight& flight);

    const GroundTouches& onGround() const { return ground_; }

    // For as long as something comes that nobody has asked for: it can't be clicked.
    [[nodiscard]] Claim keepFromClicks(const Object& coming);
    // For whoever does what the player has clicked for, or dropped something for: what opens meanwhile was
    // asked for.
    [[nodiscard]] Claim answer() { return answers_.add(); }
    bool isAnswering() const { return answers_.exist(); }
    // In this frame.
    Object* clicked() const { return clicked_.get(); }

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
    bool isStillComing(const Object& touched) const;

    Claims pauses_;
    Claims answers_;
    std::weak_ptr<const Flight> flight_;
    std::vector<std::weak_ptr<const Ref<const Object>>> coming_;
    UiTouch current_;
    std::vector<UiTouch> active_;
    GroundTouches ground_;
    Ref<Object> clicked_;
    Ref<Object> hovered_;
    Ref<Object> selected_;
    Vec2 mouse_;
};

UiTouches& uiTouches();

} // namespace engine
