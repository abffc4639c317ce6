#pragma once

#include "bootstrap/fwd.h"
#include "engine/objects/component.h"
#include "engine/ui/touch.h"
#include "framework/signals/signals.h"

namespace bootstrap {

// What lies between a pop-up and the scene behind it, and hears the taps beside the pop-up. In a
// layout it stands beside a widget that fills the whole screen, and a collider:
//
//     "SpriteWidget": { "sprite": "ui/white", "colour": "000000", "fill": ".." },
//     "BoxCollider": {},
//     "BlackOverlay": { "shownOnCreate": true }
//
// While it is hidden, taps reach what is behind it.
class BackOverlay : public Component, public TouchReceiver {
public:
    static void describe(ComponentClass& c);

    virtual void show();
    virtual void hide();
    bool isShown() const { return isShown_; }

    // Only while it is shown.
    SignalVoid signalOnClick;
    // Otherwise it waits for its first `show`.
    bool shownOnCreate = false;
    // Shown and hidden with this one.
    Ref<BackOverlay> additionalOverlay;

protected:
    void onWake() override;

private:
    void onClick() override;
    void setTouchable(bool touchable);

    bool isShown_ = false;
};

// Fades the scene into the dark of its widget.
class BlackOverlay final : public BackOverlay {
public:
    static void describe(ComponentClass& c);

    void show() override;
    void hide() override;

    float targetAlpha = 0.6f;

private:
    void onWake() override;
};

} // namespace bootstrap
