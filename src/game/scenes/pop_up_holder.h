#pragma once

#include "engine/objects/component.h"
#include "engine/values/claims.h"
#include "framework/signals/callbacks.h"
#include "framework/signals/signals.h"
#include "framework/tweens/tween_manager.h"
#include "game/fwd.h"

namespace game {

// The moving part of a pop-up, on which everything but the dark overlay stands. It flies in when the
// pop-up starts.
class PopUpHolder final : public Component {
public:
    static void describe(ComponentClass& c);

    // Flies out, and then calls.
    void hide(CallbackVoid done);

    SignalVoid signalOnMoveInFinished;
    bool isAskedFor = true;    // by the player, or it can't be clicked until it has arrived
    bool coversScreen = false; // and so fades instead of moving
    bool forceFadeIn = false;  // but moves out
    bool moveBottomToTop = false;

private:
    void onStart() override;
    void onUpdate() override;
    bool fades() const { return coversScreen || forceFadeIn; }
    void fitScreen();
    void arrive();
    void play(UTweenActionPtr action, CallbackVoid done);
    // So far from its place nothing of it is seen, on any screen.
    Vec2 outside() const;

    Vec2 place_; // to which it flies
    Claim flight_;
    Claim unread_;
    Vec3 fullSize_; // where there is room
    Vec2 fittedTo_;
    bool hasArrived_ = false;
    bool hideStarted_ = false;
};

} // namespace game
