#pragma once

#include "game/scenes/fwd.h"
#include "game/shops/purchase_referer.h"

#include <functional>

namespace game {

// Buys something in a pop-up, after a visit to the shop if there are too few crystals. `buy` answers
// whether it cost the crystals: only that is reported. It isn't called when the pop-up goes, nor in the
// second after a purchase, when a second press would pay for whatever stands there now.
void spendCrystals(PopUp& popUp, int crystals, const PurchaseReferer& referer,
                   std::function<bool()> buy);

} // namespace game
