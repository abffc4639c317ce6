#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/farm/map/building_timer.h"
#include "game/farm/map/building_ui_panel.h"
#include "game/farm/map/draggable_icons_scroll_view.h"
#include "game/farm/map/editing_arrow.h"
#include "game/farm/map/iso_backing.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/iso_transform.h"
#include "game/farm/map/map_background_sound.h"
#include "game/farm/map/world_renderer.h"

namespace game {

void registerFarmMapComponents() {
    registerComponents<WorldRenderer, IsoInput, IsoBacking, IsoTransform, IsoTransform3D,
                       MapBackgroundSound, BuildingTimer, BuildingUIPanel, EditingArrow,
                       DraggableIconsScrollView, ProductDraggableIcon>();
}

} // namespace game
