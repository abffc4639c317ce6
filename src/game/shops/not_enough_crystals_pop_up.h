#pragma once

#include "game/scenes/pop_up.h"

namespace game {

class CandyButton;

// Leads to the shop for crystals.
class NotEnoughCrystalsMPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

    // Whether the player wants to go there.
    static void createPopUp(GameScene& parent, CallbackSuccess wantsMore);

private:
    void onStart() override;

    CallbackSuccess wantsMore_;
    Ref<CandyButton> upgrateButton_;
};

} // namespace game
