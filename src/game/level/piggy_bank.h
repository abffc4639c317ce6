#pragma once

#include "engine/frame/task.h"
#include "framework/signals/callbacks.h"
#include "framework/tweens/tween_manager.h"
#include "game/fwd.h"

namespace game {

class PiggyView;

// Comes down over a won level, and swallows what the level has put into the player's piggy bank.
class PiggyBank final : public Component {
public:
    static void describe(ComponentClass& c);

    void show(int coins, CallbackVoid done);

private:
    void showCoins();
    Task<> swallow(int coins);

    Ref<UTweenManager> tween_;
    Ref<UTweenable> node_;
    Ref<PiggyView> piggy_;
    Ref<UTweenable> coin_;        // falls into the slot, where it lies in the layout
    Ref<UTweenable> coinsHolder_; // tells how many there are
    Ref<Label> coinsLabel_;
};

} // namespace game
