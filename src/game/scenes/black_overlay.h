#pragma once

#include "engine/frame/task.h"
#include "engine/objects/component.h"
#include "engine/ui/touch.h"
#include "framework/signals/signals.h"
#include "game/fwd.h"

namespace game {

// The dark layer between a pop-up or panel and what lies below, which it also keeps from being
// touched. It stands beside a widget of its colour and a collider.
class BlackOverlay final : public Component, public TouchReceiver {
public:
    static constexpr float fadeSeconds = 0.2f;

    static void describe(ComponentClass& c);

    void show();
    void hide();
    // Until it is clear that nothing follows at once, or that has come with a dark layer of its own: the scene
    // would flash between two.
    static Task<> untilNothingFollows();
    // Hides it then.
    Task<> giveWay();

    // Only while it is shown.
    SignalVoid signalOnClick;
    // Otherwise it waits for its first `show`.
    bool shownOnCreate = false;
    float targetAlpha = 0.6f;

private:
    void onWake() override;
    void onClick() override;

    bool isShown_ = false;
};

} // namespace game
