#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

namespace game {

// Draws the eye to a button: it grows a little and shrinks again, on and on.
class AnimationPulseBigSmall final : public Component {
public:
    void runAnimation();
    // Ends at the usual size.
    void stopPulsing();
    void resumePulsing() { runAnimation(); }

private:
    void onStart() override { runAnimation(); }

    UTweenActionPtr bigSmallAction_;
};

} // namespace game
