#pragma once

#include "engine/frame/task.h"
#include "engine/ui/scroll_view.h"
#include "framework/fwd.h"

namespace framework {

// Brings a place in the world, or an object, to the middle of a list's window.
struct WidgetExtensions {
    // At once, and no farther than the content goes.
    static void centerOn(ScrollView& scrollView, Vec3 target);

    // By a spring. The first goes the whole way also beyond the content's edge; the others answer
    // whether the spring came there before something else moved the content.
    static void smoothCenterOn(ScrollView& scrollView, Vec3 target, float smoothStrength);
    static Task<bool> smoothCenterOnAsync(ScrollView& scrollView, Vec3 target,
                                          float smoothStrength);
    static Task<bool> smoothCenterOnAsync(ScrollView& scrollView, const Object& target,
                                          float smoothStrength);

    // As actions for the list's own node: to the middle as it is now, or to a place of the list's
    // object. Each moves one axis alone.
    static UTweenActionPtr tweenScrollHorizontalFor(float duration, ScrollView& scroll,
                                                    const Object& target);
    static UTweenActionPtr tweenScrollHorizontalFor(float duration, float target);
    static UTweenActionPtr tweenScrollVerticalFor(float duration, ScrollView& scroll,
                                                  const Object& target);
    static UTweenActionPtr tweenScrollVerticalFor(float duration, float target);

    // Lets everything touchable below the parent scroll the list.
    static void addDragScrollViewColliders(ScrollView& scrollView);
    static void addDragScrollViewColliders(ScrollView& scrollView, Object& parent,
                                           bool includeInactive);
};

// The same for a list that has just been filled: it starts from its usual position, and is put
// right again when its rows have found their places.
struct ScrollViewExtenstions {
    static void centerOn(ScrollView& scrollview, const Object& target);
};

} // namespace framework
