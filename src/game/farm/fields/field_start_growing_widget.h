#pragma once

#include "game/farm/fields/field_drag_widget.h"

namespace game {

class FieldProductInfo;

// What can be planted on an empty field. While a seed is held, it tells what comes of it.
class FieldStartGrowingWidget final : public FieldDragWidget {
public:
    static void describe(ComponentClass& c);

    static inline bool hideLockedItems = false; // in a lesson

    BuildingUIType getType() const override { return BuildingUIType::FieldStartGrowing; }

private:
    void onUpdate() override;
    std::vector<Item> items() const override;
    bool isFieldSuitableForAction(const FieldBuilding& field) const override;
    bool performActionOnField(FieldBuilding& field, const Item& seed) override;

    Ref<FieldProductInfo> productInfoWidget_;
};

} // namespace game
