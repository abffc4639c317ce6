#pragma once

#include "engine/objects/component.h"
#include "framework/signals/signals.h"
#include "game/fwd.h"

#include <cstdint>

namespace game {

// Shows how long something still takes, and nothing while there is no end to wait for.
class BackwardTimer final : public Component {
public:
    static void describe(ComponentClass& c);

    // Tells of the end once, also if that has passed already. 0 stops it.
    void startTimer(std::int64_t endTime);
    bool isSet() const { return endTime_ != 0; }
    SignalVoid signalOnTimeUp;

private:
    void onEnable() override;
    void onDisable() override;
    void updateTimer();

    Ref<Label> timerLabel_;
    std::int64_t endTime_ = 0;
    bool isTimeUpCalled_ = false;
};

} // namespace game
