#pragma once

#include "engine/objects/component.h"
#include "engine/values/claims.h"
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

    // Keeps the finger from all that lies below, for as long as the claim lives.
    [[nodiscard]] Claim lockClickInterseptor();

    Vec2 getScreenSize() const; // in units of the interface

    int depth() const;
    void setDepth(int depth);

private:
    void onWake() override;
    void unlockClickInterseptor(); // a claim does so by itself
    void setClickInterseptionEnabled(bool isEnabled);

    int clickInterseptorLock_ = 0;
};

} // namespace game
