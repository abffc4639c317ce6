#pragma once

#include "game/scenes/pop_up.h"
#include "game/shops/payments_manager.h"

#include <vector>

namespace game {

class CoinsPopUpOneRow;

// The shop for crystals.
class CrystalsPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

    // What the player has chosen; nothing when he closed it.
    static void createPopUp(GameScene& parent, Delegate<CoinsPurchasePtr> choice);

private:
    void onStart() override;
    void onRowClick(CoinsPurchasePtr purchase);

    Delegate<CoinsPurchasePtr> choice_;
    std::vector<Ref<CoinsPopUpOneRow>> rows_;
};

} // namespace game
