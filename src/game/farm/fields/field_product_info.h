/*
 * Declares the card for a held seed: one public call shows, moves or hides it, and a state layout
 * switches between its locked and unlocked looks.
 */
#pragma once

#include "engine/objects/component.h"
#include "game/farm/fwd.h"
#include "game/scenes/widgets/state_layout.h"
#include "game/shops/crystals_price_label.h"

namespace game {

class ProductDraggableIcon;

// What comes of a seed, over the one that is held.
class FieldProductInfo final : public Component {
public:
    static void describe(ComponentClass& c);

    enum class Mode { UnlockedProduct, LockedProduct };

    void showFor(const ProductDraggableIcon* seed); // null hides it

private:
    void setProduct(const BarnProduct& product, bool isLocked);
    float withinWindow(float x) const;

    // The seed whose texts are on the card, null while it is hidden; compared by identity to skip
    // refilling.
    Ref<const ProductDraggableIcon> shown_;
    Ref<Label> titleLable_;
    Ref<Label> timeLabel_;
    Ref<Label> inBarnLabel_;
    Ref<CrystalsPriceLabel> priceLabel_;
    Ref<Label> unlockedLevelLabel_;
    StateLayoutOf<Mode> stateLayout_;
    Vec2 positionOverIcon_{0, 190};
};

} // namespace game
