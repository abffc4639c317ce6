#pragma once

#include "game/farm/map/building_ui.h"

namespace game {

class AnimalSpeedUpPopUp;
class FieldBuilding;

// How long a crop still grows, and what it costs to have it now.
class FieldSpeedUpWidget final : public BuildingUI {
public:
    static void describe(ComponentClass& c);

    static inline bool tutorialMode = false; // a lesson ripens all fields for nothing

    BuildingUIType getType() const override { return BuildingUIType::FieldSpeedUp; }
    void show() override;
    void hide() override { defaultHideAnimation(true); }
    void refresh() override;

private:
    FieldBuilding* growingField() const; // the selected one, as long as it grows
    void onSpeedUpClick(int crystals);
    void deselectBuilding();

    Ref<AnimalSpeedUpPopUp> popupRendering_;
};

} // namespace game
