#pragma once

#include "game/farm/barn/barn_manager.h"
#include "game/scenes/widgets/gg_button.h"

namespace game {

// One product on the barn's shelves.
class BarnProductItem final : public GGButton {
public:
    static void describe(ComponentClass& c);

    void showProduct(const BarnProductQuantity& held);

private:
    Ref<SpriteWidget> iconPlace_;
    Ref<Label> quantity_;
};

} // namespace game
