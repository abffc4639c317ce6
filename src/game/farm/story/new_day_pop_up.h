#pragma once

#include "engine/frame/task.h"
#include "game/scenes/fwd.h"
#include "game/scenes/pop_up.h"

namespace game {

// Greets the player on a new day of the farm, for a moment.
class NewDayPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);
    static Task<bool> show(GameScene& parent); // until it has gone

private:
    void onStart() override;

    Ref<UTweenManager> tween_;
    Ref<UTweenable> titleItem_;
};

} // namespace game
