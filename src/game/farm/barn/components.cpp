/*
 * Registers the component classes of the barn's pop-ups and of the items inside them with the
 * engine, in a single call, so a new class needs both its include and its place in that list.
 */
#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/farm/barn/barn_increase_item.h"
#include "game/farm/barn/barn_increase_m_pop_up.h"
#include "game/farm/barn/barn_is_full_m_pop_up.h"
#include "game/farm/barn/barn_pop_up.h"
#include "game/farm/barn/barn_product_item.h"
#include "game/farm/barn/barn_sell_item_m_pop_up.h"
#include "game/farm/barn/buy_something_m_pop_up.h"

namespace game {

void registerBarnComponents() {
    registerComponents<BarnPopUp, BarnProductItem, BarnSellItemMPopUp, BarnIncreaseMPopUp,
                       BarnIncreaseItem, BarnIsFullMPopUp, BuySomethingMPopUp>();
}

} // namespace game
