#pragma once

#include "game/farm/map/building_base.h"
#include "game/farm/map/world_renderer.h"

namespace game {

// The first building of that class which the map shows; null when there is none.
template <class T> T* findBuilding(const WorldRenderer& map) {
    for (const Ref<BuildingBase>& building : map.renderedBuildings()) {
        if (T* fits = dynamic_cast<T*>(building.get())) {
            return fits;
        }
    }
    return nullptr;
}

} // namespace game
