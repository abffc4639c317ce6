#pragma once

#include "engine/objects/component.h"
#include "engine/objects/object.h"
#include "engine/values/box.h"
#include "engine/values/delegate.h"

#include <array>

namespace engine {

// A component that gives its object edges, to which other rectangles can be anchored.
class Rectangle : public Component {
public:
    // In the object's own space.
    virtual Box box() const = 0;

    // Lower left, upper left, upper right, lower right.
    std::array<Vec3, 4> worldCorners() const;
};

// The edges of the box as they lie in another object's space; nullptr stands for the world.
Box boxIn(const Object* space, const Object& object, const Box& box);

// One edge's hold on another object: a share of that object's width or height, from its left or
// lower edge, and a distance from there.
struct Anchor {
    static void describe(FieldList& f);

    Ref<Object> target;
    float relative = 0;
    float absolute = 0;
    friend bool operator==(const Anchor&, const Anchor&) = default;
};

enum class AnchorUpdate { OnEnable, Always, OnStart };

// A rectangle whose edges may be anchored. Edges without a target stay where they are; when only
// one of two opposite edges has one, the other follows at its distance.
class AnchoredRectangle : public Rectangle {
public:
    static void describe(ComponentClass& c);

    Anchor left;
    Anchor right;
    Anchor bottom;
    Anchor top;

    AnchorUpdate anchorUpdate() const { return anchorUpdate_; }
    void setAnchorUpdate(AnchorUpdate update);

    // Finds its place now.
    void updateAnchors();
    // Anchored to all edges of the target, with this much overhang.
    void fill(Object& target, float overhang = 0);
    // The object whose edges are also its own, if there is one; layouts name it as "fill".
    Ref<Object> filledObject() const;
    // Moves the object and what its anchors remember, so that it doesn't jump back.
    void moveBy(Vec2 distance);
    bool isAnchored() const { return left.target || right.target || bottom.target || top.target; }

    // Everything below becomes as transparent, too.
    virtual float alpha() const = 0;
    virtual void setAlpha(float alpha) = 0;

protected:
    // Takes the place that the anchors give, in the parent's space.
    virtual void place(const Box& box) = 0;

    void onEnable() override;
    void onDisable() override;
    void onSettle() override;

private:
    friend void updateLayout();

    void setFilledObject(Ref<Object> target);
    void findPlace();

    AnchorUpdate anchorUpdate_ = AnchorUpdate::OnStart;
    bool settled_ = false;
    int placedFor_ = 0; // the count of window sizes
};

// The frame's turn of the layout: rectangles that always follow their anchors, and all of them when
// the screen has changed its size. What is hidden then finds its new place when it is shown.
void updateLayout();
// To be done in this frame's turn, when everything new has started.
void layOutLater(Delegate<> work);

} // namespace engine
