#pragma once

#include "engine/values/box.h"
#include "game/farm/fields/field_state.h"
#include "game/farm/map/building_base.h"
#include "game/farm/production.h"

#include <memory>

namespace game {

// A field on the map: it shows what grows there, and glows while it is selected.
class FieldBuilding final : public BuildingBase {
public:
    bool isSelected() const { return isSelected_; }
    bool canStartGrowing() const { return isOpenIn(FieldGrowingPhase::None); }
    bool canGather() const { return isOpenIn(FieldGrowingPhase::Finished); }
    bool canSpeedUp() const {
        return isOpenIn(FieldGrowingPhase::Tiny) || isOpenIn(FieldGrowingPhase::Medium);
    }
    const FieldState& state() const { return *state_; }
    const BarnProduct* growingProduct() const; // null for an empty field
    Production production() const;

    bool onClick() override;
    void setBuildingSelection(bool isSelected) override;

private:
    void onInit() override;
    void onDestroy() override;
    SerObject* fallow() const;
    void showString() const;
    Box land() const; // that it takes on the map's screen
    void comeIntoSight();
    void onChange();
    void onEvent(const FieldEvent& event);
    bool isOpenIn(FieldGrowingPhase phase) const;

    std::shared_ptr<FieldState> state_; // a friend's never changes
    Ref<SpriteRenderer> crops_;
    Ref<SpriteRenderer> outline_;
    bool isSelected_ = false;
};

} // namespace game
