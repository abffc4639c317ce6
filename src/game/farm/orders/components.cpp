/*
 * Registers the component classes of the orders feature in one call. The two buildings,
 * OrdersBuilding and OrdersCarBuilding, are not in this list.
 */
#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/farm/orders/orders_button.h"
#include "game/farm/orders/orders_car_hero_3d.h"
#include "game/farm/orders/orders_delivery_pop_up.h"
#include "game/farm/orders/orders_one_pointer.h"
#include "game/farm/orders/orders_one_product.h"
#include "game/farm/orders/orders_pop_up.h"

namespace game {

void registerOrderComponents() {
    registerComponents<OrdersCarHero3D, OrdersButton, OrdersPopUp, OrdersOnePointer,
                       OrdersOneProduct, OrdersDeliveryPopUp>();
}

} // namespace game
