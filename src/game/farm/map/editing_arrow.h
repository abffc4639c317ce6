#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

namespace game {

// Fills while a finger rests on something that the player may choose anew.
class EditingArrow final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<Widget> background;
    Ref<ProgressBar> progress;
    float duration = 0.5f;

private:
    void onWake() override;
    void onUpdate() override;
};

} // namespace game
