#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"
#include "game/fwd.h"

namespace game {

// The part of the screen that shows the widgets of buildings. While something is dragged from one onto
// the map, nothing else there hears the finger.
class BuildingUIPanel final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<Object> clicksInterseptor; // over the whole screen
    Ref<UTweenManager> tween;

    void setClickInterseptionEnabled(bool isEnabled);
    Vec2 getScreenSize() const; // in units of the interface

    // Each lock holds the interceptor until it is taken back, whatever else is asked for.
    void lockClickInterseptor();
    void unlockClickInterseptor();

    int depth() const;
    void setDepth(int depth);

private:
    void onWake() override;

    int clickInterseptorLock_ = 0;
};

} // namespace game
