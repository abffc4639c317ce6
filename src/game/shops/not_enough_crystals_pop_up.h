#pragma once

#include "game/scenes/question.h"

namespace game {

class CandyButton;

// Answers whether the player wants to visit the shop for crystals.
class NotEnoughCrystalsMPopUp final : public Question<NotEnoughCrystalsMPopUp, bool> {
public:
    static void describe(ComponentClass& c);

private:
    void onStart() override;

    Ref<CandyButton> upgrateButton_;
};

} // namespace game
