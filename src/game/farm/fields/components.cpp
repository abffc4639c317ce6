#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/farm/fields/field_gather_widget.h"
#include "game/farm/fields/field_product_info.h"
#include "game/farm/fields/field_speed_up_widget.h"
#include "game/farm/fields/field_start_growing_widget.h"

namespace game {

void registerFieldComponents() {
    registerComponents<FieldStartGrowingWidget, FieldGatherWidget, FieldSpeedUpWidget,
                       FieldProductInfo>();
}

} // namespace game
