#pragma once

#include "game/fwd.h"
#include "game/scenes/pop_up.h"

namespace game {

// A letter with coins in it.
class ChestCoinsPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);
    // The callback comes once, also if the letter couldn't be shown.
    static void createPopUp(GameScene& parent, int coins, CallbackVoid onClose);

private:
    Ref<Label> coinsQuantity_;
};

} // namespace game
