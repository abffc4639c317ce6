#pragma once

#include "game/boosters/booster_manager.h"
#include "game/scenes/pop_up.h"

#include <optional>

namespace engine {
class SpriteWidget;
}

namespace game {

class CandyButton;
class CandyLabel;

// Offers a pack of one booster for coins.
class BuyBoosterPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

    // What the player wants to buy; nothing when he closed it.
    using Choice = Delegate<std::optional<InnerProduct>>;
    static void createPopUp(GameScene& parent, Booster booster, Choice choice);

private:
    void onStart() override;

    Booster booster_ = Booster::Bomb;
    Choice choice_;
    Ref<SpriteWidget> boosterIcon_;
    Ref<CandyButton> priceButton_;
    Ref<CandyLabel> boosterDecription_;
    Ref<CandyLabel> boosterQuantity_;
};

} // namespace game
