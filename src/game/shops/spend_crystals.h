#pragma once

#include "game/fwd.h"
#include "game/shops/purchase_referer.h"

#include <functional>

namespace game {

// Buys something on a screen, after a visit to the shop if there are too few crystals. `buy` answers
// whether it cost the crystals: only that is reported. It isn't called when the screen has gone, nor in
// the second after a purchase, when a second press would pay for whatever stands there now.
void spendCrystals(Component& screen, int crystals, const PurchaseReferer& referer,
                   std::function<bool()> buy);

} // namespace game
