/*
 * Works out how a list must move to bring a place in the world to the middle of its window, and
 * moves it at once, by a spring or by a tween action. The place is taken into the list's own space
 * and its distance from the window's centre is subtracted from the list's position, because
 * content moves against the direction in which one looks. Some ways first clamp the place to what
 * the content allows; the others go the whole distance or are pulled back afterwards.
 */
#include "framework/ui/scroll_view_extensions.h"

#include "engine/ui/collider.h"
#include "framework/tweens/custom_action.h"

#include <cmath>

namespace framework {

namespace {

// In the panel's space.
Vec2 distanceToTarget(const ScrollView& view, Vec2 target) {
    // An axis that the list cannot scroll counts as no distance: a target 50 to the right and 300
    // below gives (0, -300) in a vertical list.
    Vec2 distance = target - view.panel().box().centre();
    return {view.canMoveHorizontally() ? distance.x : 0, view.canMoveVertically() ? distance.y : 0};
}

// Keeps the window's centre half a window away from the content's edges: with content from 0 to
// 1000 and a window of 400 it may lie between 200 and 800, so a target at 950 becomes 800.
Vec2 clampTargetByScrollBounds(const ScrollView& view, Vec2 target) {
    Box content = view.contentBounds();
    Vec2 half = view.panel().box().size() / 2;
    // Content that is smaller than the window leaves no range; its lower end then counts first.
    auto clamp = [](float value, float low, float high) {
        // Written out because std::clamp is undefined when the lower end lies above the upper one.
        return value < low ? low : value > high ? high : value;
    };
    return {clamp(target.x, content.left + half.x, content.right - half.x),
            clamp(target.y, content.bottom + half.y, content.top - half.y)};
}

// Where the panel's object then is.
Vec2 getTargetPosition(const ScrollView& view, Vec3 target) {
    Vec2 clamped = clampTargetByScrollBounds(view, view.object().pointToLocal(target).xy());
    // With the centre at 0, a target at -300 raises a list that stands at 0 to 300. The result is
    // then rounded to whole units.
    Vec2 position = view.object().localPosition().xy() - distanceToTarget(view, clamped);
    return {view.canMoveHorizontally() ? std::nearbyint(position.x) : 0,
            view.canMoveVertically() ? std::nearbyint(position.y) : 0};
}

// The axis is a pointer to a member of Vec2, so one class serves both directions and leaves the
// other coordinate alone.
template <float Vec2::*axis>
class TweenScroll final : public UCustomActionComponent<TweenScroll<axis>, float, ScrollView> {
    float readValue() const override {
        return this->component->object().localPosition().xy().*axis;
    }
    void writeValue(float value) override {
        Vec2 distance;
        // The list is moved by distances, so the value is compared with where it stands now.
        // Whatever else moved it on this axis since the last step is thereby made up for, not
        // added.
        distance.*axis = value - readValue();
        this->component->moveRelative(distance);
    }
};

Task<> restrictNextFrame(ScrollView& view) {
    co_await nextFrame();
    view.restrictWithinBounds(true);
}

} // namespace

void WidgetExtensions::centerOn(ScrollView& scrollView, Vec3 target) {
    scrollView.moveRelative(getTargetPosition(scrollView, target) -
                            scrollView.object().localPosition().xy());
}

void WidgetExtensions::smoothCenterOn(ScrollView& scrollView, Vec3 target, float smoothStrength) {
    const Object& panel = scrollView.object();
    // Neither clamped nor rounded, unlike getTargetPosition().
    Vec2 distance = distanceToTarget(scrollView, panel.pointToLocal(target).xy());
    scrollView.springTo(panel.localPosition().xy() - distance, smoothStrength);
}

Task<bool> WidgetExtensions::smoothCenterOnAsync(ScrollView& scrollView, Vec3 target,
                                                 float smoothStrength) {
    TaskSource<bool> arrived;
    if (scrollView.shouldMove()) {
        // The callback holds its own copy of the source, because this function returns before the
        // spring has come to its end.
        scrollView.springTo(getTargetPosition(scrollView, target), smoothStrength,
                            [arrived](bool hasArrived) { arrived.complete(hasArrived); });
    } else {
        // A list that need not move counts as having arrived, so whoever waits goes on.
        arrived.complete(true);
    }
    return arrived.task();
}

Task<bool> WidgetExtensions::smoothCenterOnAsync(ScrollView& scrollView, const Object& target,
                                                 float smoothStrength) {
    return smoothCenterOnAsync(scrollView, target.worldPosition(), smoothStrength);
}

UTweenActionPtr WidgetExtensions::tweenScrollHorizontalFor(float duration, ScrollView& scroll,
                                                           const Object& target) {
    // The goal is worked out when the action is made, not when its turn in a chain comes; content
    // that changes in between does not alter it.
    return tweenScrollHorizontalFor(duration, getTargetPosition(scroll, target.worldPosition()).x);
}
UTweenActionPtr WidgetExtensions::tweenScrollHorizontalFor(float duration, float target) {
    return TweenScroll<&Vec2::x>::createAction(duration, target);
}
UTweenActionPtr WidgetExtensions::tweenScrollVerticalFor(float duration, ScrollView& scroll,
                                                         const Object& target) {
    return tweenScrollVerticalFor(duration, getTargetPosition(scroll, target.worldPosition()).y);
}
UTweenActionPtr WidgetExtensions::tweenScrollVerticalFor(float duration, float target) {
    return TweenScroll<&Vec2::y>::createAction(duration, target);
}

void WidgetExtensions::addDragScrollViewColliders(ScrollView& scrollView) {
    addDragScrollViewColliders(scrollView, scrollView.object(), false);
}

void WidgetExtensions::addDragScrollViewColliders(ScrollView& scrollView, Object& parent,
                                                  bool includeInactive) {
    Search search = includeInactive ? Search::All : Search::Active;
    for (BoxCollider* collider : parent.findAllInChildren<BoxCollider>(search)) {
        // An object that already has a DragScroll keeps it and is pointed to this list, so
        // repeated calls add no second one. Colliders that are created later need another call.
        collider->object().findOrAdd<DragScroll>().scrollView = &scrollView;
    }
}

void ScrollViewExtenstions::centerOn(ScrollView& scrollview, const Object& target) {
    // The distance below is measured after this, so that it counts from the position the list then
    // has. Content that need not scroll stays there.
    scrollview.resetPosition();
    if (!scrollview.shouldMove()) {
        return;
    }
    Vec2 place = scrollview.object().pointToLocal(target.worldPosition()).xy();
    scrollview.moveRelative(Vec2() - distanceToTarget(scrollview, place));
    // The move before this went the full distance, so a target near an edge may have taken the
    // list too far.
    scrollview.restrictWithinBounds(true);
    // Not waited for: the second correction runs by itself after this function has returned.
    restrictNextFrame(scrollview);
}

} // namespace framework
