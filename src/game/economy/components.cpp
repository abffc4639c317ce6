/*
 * Registers the components of the economy folder with the engine through one function. The types
 * go in as template arguments, so a new component needs both its header included above and its
 * name in one of the calls.
 */
#include "game/economy/components.h"

#include "engine/objects/component_class.h"
#include "game/economy/booster_button.h"
#include "game/economy/booster_fly_animation.h"
#include "game/economy/buy_booster_pop_up.h"
#include "game/economy/coins_fly_animation.h"
#include "game/economy/coins_packs_pop_up.h"
#include "game/economy/coins_pop_up_one_row.h"
#include "game/economy/crystals_pop_up.h"
#include "game/economy/crystals_price_label.h"
#include "game/economy/currency_counters.h"
#include "game/economy/experience_fly_animation.h"
#include "game/economy/lives_pop_up.h"
#include "game/economy/not_enough_crystals_pop_up.h"
#include "game/economy/player_avatar_viewer.h"
#include "game/economy/purchase_pop_up.h"

namespace game {

void registerEconomyComponents() {
    registerComponents<BoosterButton, BoosterButtonAutoupdate, BoosterFlyAnimation,
                       ExperienceFlyAnimation, ExperienceLabel, CrystalsFlyingLabel,
                       CrystalsPriceLabel>();
    // One header may declare several components, and each is listed by itself: currency_counters.h
    // alone supplies the four Autoupdate classes for coins, crystals, lives and the lives timer.
    registerComponents<CoinsQuantityAutoupdate, CrystalsQuantityAutoupdate, LivesQuantityAutoupdate,
                       LivesTimerAutoupdate, CoinsFlyAnimation, PlayerAvatarViewer,
                       PlayerAvatarAutoUpdate>();
    registerComponents<PurchasePopUp, CoinsPacksPopUp, CoinsPopUpOneRow, CrystalsPopUp,
                       BuyBoosterPopUp, NotEnoughCrystalsMPopUp, LivesPopUp>();
}

} // namespace game
