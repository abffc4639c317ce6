#pragma once

#include "game/scenes/question.h"

namespace game {

class CandyButton;

// Says where crystals come from, and answers whether the player wants to go there.
class NotEnoughCrystalsMPopUp final : public Question<NotEnoughCrystalsMPopUp, bool> {
public:
    static void describe(ComponentClass& c);

private:
    void onStart() override;

    Ref<CandyButton> upgrateButton_;
    Ref<CandyLabel> advice_;
};

} // namespace game
