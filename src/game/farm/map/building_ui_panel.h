#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"
#include "game/fwd.h"

namespace game {

// Where things lie that the player can drag onto the map. While one of them is dragged, nothing else
// there hears the finger.
class IPanelClickInterceptor {
public:
    virtual ~IPanelClickInterceptor() = default;

    virtual void setClickInterseptionEnabled(bool isEnabled) = 0;
    virtual UTweenManager& getTween() = 0;
    virtual Vec2 getScreenSize() const = 0; // in units of the interface
    virtual Object& getTransform() = 0;
};

// The part of the screen that shows the widgets of buildings.
class BuildingUIPanel final : public Component, public IPanelClickInterceptor {
public:
    static void describe(ComponentClass& c);

    Ref<Object> clicksInterseptor; // over the whole screen
    Ref<UTweenManager> tween;

    void setClickInterseptionEnabled(bool isEnabled) override;
    UTweenManager& getTween() override { return *tween; }
    Vec2 getScreenSize() const override;
    Object& getTransform() override { return object(); }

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
