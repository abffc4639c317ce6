#include "game/farm/map/building_base.h"

#include "engine/drawing/renderer.h"
#include "game/farm/map/map_click.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/world/ser_world.h"

namespace game {

WorldRenderer& BuildingBase::worldRenderer() const {
    return *parent->parent->world().worldRenderer;
}

SpriteRenderer& BuildingBase::createChildSprite(std::string name, Vec3 position) const {
    Object& child = Object::create(std::move(name), &object());
    child.setLocalPosition(position);
    return child.add<SpriteRenderer>();
}

void BuildingBase::finishCreating(SerObject& newParent) {
    parent = &newParent;
    id = parent->building->id;
    if (ClickAction* action = parent->objectTransform->clickActionCache.get()) {
        action->building = this;
    }
    object().setLayer(BUILDING_LAYER);
    worldRenderer().addBuilding(*this);
    onInit();
}

} // namespace game
