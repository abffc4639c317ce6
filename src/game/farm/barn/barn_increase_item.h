#pragma once

#include "engine/objects/component.h"
#include "framework/signals/signals.h"
#include "game/farm/barn/barn_manager.h"
#include "game/scenes/widgets/state_layout.h"

namespace game {

class CandyButton;

// A tool that enlarges the barn: how many there are of how many, and what the rest costs.
class BarnIncreaseItem final : public Component {
public:
    static void describe(ComponentClass& c);

    enum class IncreaseItemType { NotEnought, Enought };

    void createIncreaseBarnItem(const ProductQuantity& tool);
    Signal<const BarnProductPurchase&> signalOnBuyClick;

private:
    StateLayoutOf<IncreaseItemType> stateLayout_;
    Ref<SpriteWidget> mainIcon_;
    Ref<Label> quantity_;
    Ref<CandyButton> buyButton_;
};

} // namespace game
