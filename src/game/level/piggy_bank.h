#pragma once

#include "framework/signals/callbacks.h"
#include "framework/tweens/tween_manager.h"
#include "game/fwd.h"

namespace game {

// Comes down over a won level and shows what the level has put into the player's piggy bank.
class PiggyBank final : public Component {
public:
    static void describe(ComponentClass& c);

    void show(int coins, CallbackVoid done);

private:
    Ref<UTweenManager> tween_;
    Ref<UTweenable> node_;
    Ref<UTweenable> coinsHolder_;
    Ref<Label> coinsLabel_;
};

} // namespace game
