#pragma once

#include "game/farm/fwd.h"
#include "game/farm/map/building_ui.h"

namespace game {

// Lets a drawn thing of the map do what its kind of building does.
void attachBuilding(SerObject& object);

// What is shown for a building that was selected that way; empty when no kind has such a widget.
Template findBuildingWidget(BuildingUIType type);

} // namespace game
