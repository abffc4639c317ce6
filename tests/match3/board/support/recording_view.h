#pragma once

#include "match3/board/core/game_move.h"
#include "match3/board/host/animation_interface.h"

#include <optional>
#include <utility>

namespace match3 {

// A view that keeps what it is told. The test plays the animation to its end when it likes.
class RecordingView : public AnimationInterface {
public:
    StateChanges records; // of the last action, the end marker last
    int animations = 0;
    int hintsShown = 0;
    std::optional<GameMove> hint;
    PointPtr clickPoint;

    // The animation is over: the rules decide what comes next.
    void finish() {
        if (std::exchange(playing_, false) && onEnd_) {
            onEnd_();
        }
    }

    void setAnimationEndCallback(CallbackVoid callback) override { onEnd_ = std::move(callback); }
    void addStateChange(const Shared<StateChange>& record) override {
        if (std::exchange(complete_, false)) {
            records.clear();
        }
        records.push_back(record);
    }
    void startAnimation() override {
        ++animations;
        playing_ = true;
        complete_ = true;
    }
    void showHint() override { ++hintsShown; }
    void setHintInfo(const GameMove* move) override {
        hint = move ? std::optional(*move) : std::nullopt;
    }
    void setClickPoint(PointPtr point) override { clickPoint = point; }

private:
    CallbackVoid onEnd_;
    bool complete_ = false;
    bool playing_ = false;
};

} // namespace match3
