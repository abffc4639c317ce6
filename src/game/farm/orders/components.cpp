#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/farm/orders/orders_car_hero_3d.h"

namespace game {

void registerOrderComponents() { registerComponents<OrdersCarHero3D>(); }

} // namespace game
