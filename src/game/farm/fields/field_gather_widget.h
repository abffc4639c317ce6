#pragma once

#include "game/farm/fields/field_drag_widget.h"

namespace game {

// The sickle for ripe fields.
class FieldGatherWidget final : public FieldDragWidget {
public:
    BuildingUIType getType() const override { return BuildingUIType::FieldGather; }

private:
    std::vector<Item> items() const override;
    bool isFieldSuitableForAction(const FieldBuilding& field) const override;
    bool performActionOnField(FieldBuilding& field, const Item& sickle) override;
};

} // namespace game
