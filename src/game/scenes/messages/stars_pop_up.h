#pragma once

#include "framework/tweens/tween_manager.h"
#include "game/scenes/pop_up.h"

namespace game {

// Explains what stars are for: three pictures, one after another, with arrows from each to the next.
class StarsPopUp final : public Component {
public:
    static void describe(ComponentClass& c);
    static void create(GameScene& parent, CallbackVoid onClose = {});

private:
    void onStart() override;

    Ref<UTweenManager> tween_;
    Ref<UTweenable> item1_, item2_, item3_;
    Ref<UTweenable> arrow1_, arrow2_, arrow3_;
};

} // namespace game
