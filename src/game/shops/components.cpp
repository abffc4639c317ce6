#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/shops/coins_fly_animation.h"
#include "game/shops/coins_packs_pop_up.h"
#include "game/shops/coins_pop_up_one_row.h"
#include "game/shops/crystals_pop_up.h"
#include "game/shops/crystals_price_label.h"
#include "game/shops/currency_counters.h"
#include "game/shops/gift_view.h"
#include "game/shops/not_enough_crystals_pop_up.h"
#include "game/shops/purchase_pop_up.h"

namespace game {

void registerShopComponents() {
    registerComponents<CrystalsPriceLabel, GiftView>();
    registerComponents<CoinsQuantityAutoupdate, CrystalsQuantityAutoupdate, CoinsFlyAnimation>();
    registerComponents<PurchasePopUp, CoinsPacksPopUp, CoinsPopUpOneRow, CrystalsPopUp,
                       NotEnoughCrystalsMPopUp>();
}

} // namespace game
