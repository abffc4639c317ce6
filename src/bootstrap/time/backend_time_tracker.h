#pragma once

#include "bootstrap/fwd.h"
#include "engine/objects/component.h"

namespace bootstrap {

// Tells the BackendTimeManager, and after it everybody else, when the game goes to the background and
// when it returns.
class BackendTimeTracker final : public Component {
public:
    static void describe(ComponentClass& /*c*/) {}

private:
    void onApplicationPause(bool paused) override;
};

} // namespace bootstrap
