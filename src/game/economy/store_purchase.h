#pragma once

#include "engine/frame/task.h"
#include "game/economy/in_app_product.h"
#include "game/economy/purchase_referer.h"
#include "game/fwd.h"

namespace game {

// Lets the player pay in the platform's store, and hands him the goods. Whether he has paid: the goods
// come from the server, and if they aren't there yet, the hub delivers them later.
Task<bool> purchaseInStore(GameScene& scene, InAppProduct product, PurchaseReferer referer);

} // namespace game
