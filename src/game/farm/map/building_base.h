#pragma once

#include "engine/objects/object.h"
#include "game/farm/fwd.h"
#include "game/farm/map/iso_transform.h"
#include "game/farm/world/ser_object.h"

namespace game {

// What a building of the farm does, on the thing of the map that stands for it.
class BuildingBase : public Component {
public:
    static constexpr int BUILDING_LAYER = 10; // by which things that are dragged find buildings

    int id = 0; // tells those of one type apart
    SerObject* parent = nullptr;

    // Puts a building of that class on a drawn thing.
    template <std::derived_from<BuildingBase> T> static T& attachBuilding(SerObject& parent) {
        T& building = parent.objectTransform->object().findOrAdd<T>();
        building.finishCreating(parent);
        return building;
    }

    // Whether there is nothing more to be done about the tap.
    virtual bool onClick() { return false; }
    virtual void setBuildingSelection(bool /*isSelected*/) {}

protected:
    WorldRenderer& worldRenderer() const;
    SpriteRenderer& createChildSprite(std::string name, Vec3 position) const;

private:
    void finishCreating(SerObject& newParent);
    virtual void onInit() {}
};

} // namespace game
