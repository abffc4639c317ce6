#include "game/farm/fields/not_enough_crystals_to_grow_route.h"

#include "framework/signals/awaitable_callback.h"
#include "game/shops/buy_currency_routes.h"
#include "game/shops/not_enough_crystals_pop_up.h"

namespace game {

Task<bool> NotEnoughCrystalsToGrowRoute::buy() {
    Task<bool> asking = NotEnoughCrystalsMPopUp::createPopUp(scene());
    if (!co_await asking) {
        co_return false;
    }
    AwaitableCallback<bool> bought;
    scene().route<BuyCrystalsRoute>().startBuyCrystalsRoute(
        {RefererCategory::BuilderField, "BuilderField_StartGrowing"}, bought);
    co_return co_await bought;
}

} // namespace game
