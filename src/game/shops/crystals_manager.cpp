#include "game/shops/crystals_manager.h"

#include "framework/time/time_utils.h"
#include "game/farm/rules_manager.h"
#include "game/player/player.h"

#include <algorithm>

namespace game {

CrystalsManager::CrystalsManager() : PlayerBalance(&Player::crystals) {}

std::optional<int> CrystalsManager::getCrystalsQuantityByTime(std::int64_t timeRemainingMs) {
    const CrystalsPricelist& list = rules().crystalsPrices;
    if (list.prices.empty()) {
        return std::nullopt;
    }
    const CrystalsPriceTime& last = list.prices.back();
    if (timeRemainingMs >= last.time) {
        std::int64_t hours = (timeRemainingMs - last.time) / TimeUtilsMS::hours(1);
        return last.price + static_cast<int>(hours) * list.additionalHour;
    }
    return std::ranges::find_if(
               list.prices,
               [&](const CrystalsPriceTime& price) { return price.time >= timeRemainingMs; })
        ->price;
}

} // namespace game
