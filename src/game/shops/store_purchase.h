#pragma once

#include "engine/frame/task.h"
#include "game/scenes/fwd.h"
#include "game/shops/fwd.h"
#include "game/shops/in_app_product.h"
#include "game/shops/purchase_referer.h"

namespace game {

// Lets the player pay in the platform's store, and hands him the goods. Whether he has paid: the goods
// come from the server, and if they aren't there yet, the hub delivers them later.
Task<bool> purchaseInStore(GameScene& scene, InAppProduct product, PurchaseReferer referer);

} // namespace game
