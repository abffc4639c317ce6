#pragma once

#include "game/farm/factory/factory_manager.h"
#include "game/scenes/widgets/state_layout.h"

namespace game {

// A box or a shelf of the factory's pop-up.
class FactoryPieceItem final : public Component {
public:
    static void describe(ComponentClass& c);

    bool givesProduct = false; // to whoever presses it

    enum class Look { Empty, WithProduct, ForSale, Locked };

    void refreshRow(const FactoryPieceInfo& info);
    // What would lie in it if the player let go now; null for nobody who carries something.
    void preview(const BarnProduct* product);

    GGButton& button() const { return *button_; }
    SpriteWidget& product() const { return *productSprite_; }

private:
    void redraw();

    FactoryPieceInfo info_;
    const BarnProduct* previewProduct_ = nullptr;
    StateLayoutOf<Look> stateLayout_;
    Ref<SpriteWidget> productSprite_;
    Ref<Label> priceLabel_;
    Ref<GGButton> button_;
};

} // namespace game
