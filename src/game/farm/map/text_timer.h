#pragma once

#include "engine/objects/component.h"
#include "framework/signals/signals.h"
#include "game/fwd.h"

#include <cstdint>

namespace game {

// Counts down to a time on a label, which is empty while there is none.
class TextTimer final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<Label> targetLabel;
    // Whether it tells when the time has come, and then forgets it.
    bool autoFinish = true;
    SignalVoid signalTimeIsUp;

    void setTimeEnd(std::int64_t end);

private:
    void onEnable() override;
    void onDisable() override;
    void refresh();

    std::int64_t end_ = 0;
};

} // namespace game
