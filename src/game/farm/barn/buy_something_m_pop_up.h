#pragma once

#include "game/farm/barn/barn_manager.h"
#include "game/scenes/question.h"

namespace game {

class CandyButton;

// Says where a missing product comes from, and answers whether the player buys it instead.
class BuySomethingMPopUp final : public Question<BuySomethingMPopUp, bool> {
public:
    static void describe(ComponentClass& c);
    void init(const BarnProductPurchase& productPurchase) { productPurchase_ = productPurchase; }

private:
    void onStart() override;

    BarnProductPurchase productPurchase_;
    Ref<CandyButton> buyButton_;
    Ref<Label> productQuantityLabel_;
    Ref<Label> mainLabel_;
    Ref<SpriteWidget> productSprite_;
};

} // namespace game
