#pragma once

#include "game/farm/rules.h"
#include "game/scenes/question.h"

namespace game {

class CandyButton;
class GGButton;

// Answers how many of a product shall be sold; 0 for none.
class BarnSellItemMPopUp final : public Question<BarnSellItemMPopUp, int> {
public:
    static void describe(ComponentClass& c);
    void init(const BarnProduct& product) { product_ = product; }

private:
    void onStart() override;
    void changeQuantity(int by);

    BarnProduct product_;
    int quantityMax_ = 0;
    int currentProductQuantity_ = 1;

    Ref<CandyButton> sellButton_;
    Ref<GGButton> minusButton_;
    Ref<GGButton> plusButton_;
    Ref<Label> productQuantityLabel_;
    Ref<Label> heldLabel_;
    Ref<SpriteWidget> productSprite_;
};

} // namespace game
