#pragma once

#include "engine/objects/component.h"
#include "framework/fwd.h"

namespace framework {

// How long a frame takes, over whatever the game shows. It switches its object off as it starts: whoever
// wants to see it activates that.
class FPSDisplay final : public Component {
public:
    static void describe(ComponentClass& /*c*/) {}

private:
    void onStart() override;
    void onUpdate() override;

    float deltaTime_ = 0; // seconds, smoothed
};

} // namespace framework
