#pragma once

#include "game/boosters/booster_manager.h"
#include "game/scenes/question.h"

#include <optional>

namespace engine {
class SpriteWidget;
}

namespace game {

class CandyButton;
class CandyLabel;

// Offers a pack of one booster for coins. Answers what the player wants to buy.
class BuyBoosterPopUp final : public Question<BuyBoosterPopUp, std::optional<InnerProduct>> {
public:
    static void describe(ComponentClass& c);

    void init(Booster booster) { booster_ = booster; }

private:
    void onStart() override;

    Booster booster_ = Booster::Bomb;
    Ref<SpriteWidget> boosterIcon_;
    Ref<CandyButton> priceButton_;
    Ref<CandyLabel> boosterDecription_;
    Ref<CandyLabel> boosterQuantity_;
};

} // namespace game
