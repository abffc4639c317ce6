#pragma once

#include "bootstrap/fwd.h"
#include "engine/objects/component.h"

namespace bootstrap {

// Tells the BackendTimeManager, and after it everybody else, when the game goes to the background and
// when it returns; and lets it look at the clocks meanwhile.
class BackendTimeTracker final : public Component {
public:
    static void describe(ComponentClass& /*c*/) {}

private:
    void onUpdate() override;
    void onApplicationPause(bool paused) override;
};

} // namespace bootstrap
