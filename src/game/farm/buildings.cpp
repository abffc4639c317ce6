// All kinds of buildings that the map knows, in the order of their numbers. A new one is a class in the
// room of its subject and its line here.

#include "game/farm/buildings.h"

#include "engine/scenes/template.h"
#include "game/farm/animals/animal_house_building.h"
#include "game/farm/barn/barn_building.h"
#include "game/farm/factory/factory_building.h"
#include "game/farm/fields/field_building.h"
#include "game/farm/map/building_base.h"
#include "game/farm/map/entrance_gate_building.h"
#include "game/farm/map/farm_name_building.h"
#include "game/farm/orders/orders_building.h"
#include "game/farm/orders/orders_car_building.h"
#include "game/nest/grow_up_event_building.h"
#include "game/videos/multiple_rewarded_video_building.h"

#include <algorithm>
#include <array>

namespace game {

namespace {

// An entry left at its defaults has a null layout, which marks an unused slot in
// BuildingKind::widgets.
struct BuildingWidget {
    BuildingUIType type = BuildingUIType::None;
    const char* layout = nullptr;
};

// One row of the table below: a type, the function that attaches its class to an object, and up to
// three widgets. The fixed array lets the whole table be constexpr, so a fourth widget needs a
// larger size here.
struct BuildingKind {
    MapBuildingType type;
    void (*attach)(SerObject&);
    std::array<BuildingWidget, 3> widgets = {}; // that slide up from below while it is selected
};

// Gives each building class a plain function of the same signature, so that the table can hold its
// address: building<BarnBuilding> attaches a BarnBuilding.
template <class T> void building(SerObject& object) { BuildingBase::attachBuilding<T>(object); }

// The array takes its size from the rows, so there is no count to keep in step. Each type should
// stand in one row, because attachBuilding() stops at the first match. Rows that name no widgets
// leave all three slots empty.
constexpr std::array Kinds{
    BuildingKind{MapBuildingType::Field,
                 building<FieldBuilding>,
                 {{{BuildingUIType::FieldStartGrowing, "FieldStartGrowing"},
                   {BuildingUIType::FieldGather, "FieldGather"},
                   {BuildingUIType::FieldSpeedUp, "FieldSpeedUp"}}}},
    BuildingKind{MapBuildingType::Barn, building<BarnBuilding>},
    BuildingKind{MapBuildingType::Factory, building<FactoryBuilding>},
    BuildingKind{MapBuildingType::AnimalHouse, building<AnimalHouseBuilding>},
    BuildingKind{MapBuildingType::Orders, building<OrdersBuilding>},
    BuildingKind{MapBuildingType::OrdersCar, building<OrdersCarBuilding>},
    BuildingKind{MapBuildingType::GrowUpEventBuilding, building<GrowUpEventBuilding>},
    BuildingKind{MapBuildingType::FarmName, building<FarmNameBuilding>},
    BuildingKind{MapBuildingType::EntranceGate, building<EntranceGateBuilding>},
    BuildingKind{MapBuildingType::MultipleRewardedVideo, building<MultipleRewardedVideoBuilding>},
};

} // namespace

// The object must have its `building` set, since the type is read through it at once. A type
// without a row leaves the object as it was.
void attachBuilding(SerObject& object) {
    auto kind = std::ranges::find(Kinds, object.building->type, &BuildingKind::type);
    if (kind != Kinds.end()) {
        kind->attach(object);
    }
}

// The caller knows only the widget's type and not the building's, so the rows are searched one by
// one. FieldGather is found in the second slot of the Field row and gives the template named
// "FieldGather".
Template findBuildingWidget(BuildingUIType type) {
    for (const BuildingKind& kind : Kinds) {
        for (const BuildingWidget& widget : kind.widgets) {
            // The layout is tested as well as the type. Unused slots have the type None, so a
            // search for None would otherwise match one and pass a null name on.
            if (widget.layout && widget.type == type) {
                return Template::named(widget.layout);
            }
        }
    }
    return {};
}

} // namespace game
