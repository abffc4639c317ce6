#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

namespace game {

// Stands beside the camera of each scene, so that it can be opened by itself. In the running game
// there is a main one, which shows everything, and the others go as they wake.
class OneCamera final : public Component {
public:
    static void describe(ComponentClass& c);

    bool mainCamera = false;

private:
    void onWake() override;
};

} // namespace game
