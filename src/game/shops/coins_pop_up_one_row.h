#pragma once

#include "engine/objects/component.h"
#include "engine/objects/fields.h"
#include "framework/signals/signals.h"
#include "game/scenes/fwd.h"
#include "game/shops/payments_manager.h"

#include <vector>

namespace engine {
class Grid;
class Label;
class SpriteWidget;
} // namespace engine

namespace game {

class CandyButton;
class CandyLabel;

// One of the boosters in a pack.
struct PackBooster {
    static void describe(FieldList& f);

    Ref<Object> place;
    Ref<SpriteWidget> icon;
    Ref<Label> quantity;
};

// A row of the shop: coins, crystals, or a pack with coins and boosters. The layout gives it the parts
// that it may need, and those without a use are hidden.
class CoinsPopUpOneRow final : public Component {
public:
    static void describe(ComponentClass& c);

    void createRow(CoinsPurchasePtr purchase);

    Signal<CoinsPurchasePtr> signalCoinsClick;

private:
    void onWake() override;
    void onUpdate() override { showPrice(); } // the store may name it late
    void showPrice();
    void showBoosters();

    CoinsPurchasePtr purchaseInfo_;
    Ref<CandyLabel> coinsQuantity_;
    Ref<CandyButton> priceButton_;
    Ref<Object> offerLabel_; // the badge around the title
    Ref<CandyLabel> offerTitle_;
    Ref<Object> ulivesLabel_; // the badge around the duration
    Ref<CandyLabel> ulivesTitle_;
    Ref<CandyLabel> packName_;
    Ref<SpriteWidget> coinsPackIcon_;
    std::vector<PackBooster> panelBoosters_;
    Ref<Grid> boostersGrid_;
};

// Shows as many purchases as there are rows, and hides the other rows.
void showRows(const std::vector<Ref<CoinsPopUpOneRow>>& rows, const CoinsPurchases& purchases,
              const Delegate<CoinsPurchasePtr>& onClick);

} // namespace game
