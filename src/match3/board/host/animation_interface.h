#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"
#include "framework/signals/callbacks.h"
#include "framework/signals/signals.h"
#include "match3/board/host/effect.h"
#include "match3/board/model/point.h"
#include "match3/board/timeline/state_change.h"
#include "match3/fwd.h"

#include <memory>

namespace match3 {

// Everything that the rules know of the screen. An action is computed in one call, which hands each
// record to the view, then the end marker, then startAnimation; the view plays them and calls the
// end callback once, later or at once. Every operation may be left out.
class AnimationInterface : public Component {
public:
    SignalVoid signalAnimationStarted;  // raised by the rules: an action is being computed
    SignalVoid signalAnimationFinished; // raised by the rules: it has been played

    virtual void setTable(Table&, LevelInfo&) {}
    virtual void registerExtensions(const Effects&) {}
    virtual void init() {}
    virtual void setAnimationEndCallback(CallbackVoid) {}
    virtual void setGameStatus(std::shared_ptr<GameStatus>) {}
    virtual void setContentSize(Size) {}
    virtual void addStateChange(const Shared<StateChange>&) {}
    virtual void addScoreSolver(int /*score*/) {}
    virtual void startAnimation() {}
    virtual void showHint() {}
    virtual void showTableDirectionAnimation() {}
    virtual void setHintInfo(const GameMove*) {} // null: no hint
    virtual Point getTouchPoint(Vec2) { return {}; }
    virtual void setClickPoint(PointPtr) {}

    void addStateChanges(const StateChanges& state_changes) {
        for (const auto& state_change : state_changes) {
            addStateChange(state_change);
        }
    }
};

// A view for nobody: every animation ends at once, and only the score is added up.
class ConsoleAnimation : public AnimationInterface {
public:
    int score = 0;
    CallbackVoid on_end;

    void setAnimationEndCallback(CallbackVoid callback) override { on_end = std::move(callback); }
    void startAnimation() override {
        if (on_end) {
            on_end();
        }
    }
    void addScoreSolver(int diff) override { score += diff; }
    void collectScore() { score = 0; }
};

} // namespace match3
