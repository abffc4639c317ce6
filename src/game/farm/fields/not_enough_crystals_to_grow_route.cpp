#include "game/farm/fields/not_enough_crystals_to_grow_route.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "framework/signals/awaitable_callback.h"
#include "game/shops/buy_currency_routes.h"
#include "game/shops/not_enough_crystals_pop_up.h"

namespace game {

// Without a store, the way to the crystals begins with the same question.
Task<bool> NotEnoughCrystalsToGrowRoute::buy() {
    if (platform().store->isAvailable()) {
        Task<bool> asking = NotEnoughCrystalsMPopUp::createPopUp(scene());
        if (!co_await asking) {
            co_return false;
        }
    }
    AwaitableCallback<bool> bought;
    scene().route<BuyCrystalsRoute>().startBuyCrystalsRoute(
        {RefererCategory::BuilderField, "BuilderField_StartGrowing"}, bought);
    co_return co_await bought;
}

} // namespace game
