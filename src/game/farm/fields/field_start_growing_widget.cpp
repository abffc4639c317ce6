/*
 * Offers seeds for dragging onto empty fields and plants them where they land. FieldDragWidget
 * runs the drag and calls back here for the list of items, the choice of fields and the planting
 * itself; FieldsManager decides whether planting succeeds. The card for the held seed is driven
 * from onUpdate.
 */
#include "game/farm/fields/field_start_growing_widget.h"

#include "engine/objects/field_kinds.h"
#include "game/farm/builder_config.h"
#include "game/farm/fields/field_building.h"
#include "game/farm/fields/field_product_info.h"
#include "game/farm/fields/fields_manager.h"
#include "game/farm/fields/not_enough_crystals_to_grow_route.h"
#include "game/farm/map/draggable_icons_scroll_view.h"
#include "game/farm/rules.h"
#include "game/scenes/game_scene.h"

namespace game {

void FieldStartGrowingWidget::describe(ComponentClass& c) {
    FieldDragWidget::describe(c);
    c.required("productInfoWidget", &FieldStartGrowingWidget::productInfoWidget_);
}

std::vector<FieldDragWidget::Item> FieldStartGrowingWidget::items() const {
    std::vector<Item> seeds;
    for (const BarnProductUnlockState& offered :
         FieldsManager::Instance().getAvaliableToGrowProducts()) {
        bool isLocked = offered.state == BarnProductUnlockState::State::Locked;
        // A locked crop stays in the list, marked as such, unless hideLockedItems is set.
        if (!isLocked || !hideLockedItems) {
            seeds.push_back({.icon = BuilderConfig::icon(*offered.product),
                             .product = offered.product,
                             .isLocked = isLocked,
                             .crystals = offered.product->productionPrice});
        }
    }
    return seeds;
}

void FieldStartGrowingWidget::onUpdate() {
    FieldDragWidget::onUpdate();
    const ProductDraggableIcon* held = nullptr;
    for (const Ref<ProductDraggableIcon>& icon : scrollView_->icons()) {
        // Keeps the last icon that is pressed and still in its place. A seed that is dragged away
        // no longer counts, so held falls back to null and the card hides.
        held = icon->isPressed() && !icon->isAway() ? icon.get() : held;
    }
    productInfoWidget_->showFor(held);
}

bool FieldStartGrowingWidget::isFieldSuitableForAction(const FieldBuilding& field) const {
    return field.canStartGrowing();
}

// True only when the seed was planted. A lack of crystals also hands the base a route to open,
// which offers to buy some; an occupied field or an internal error just answers false.
bool FieldStartGrowingWidget::performActionOnField(FieldBuilding& field, const Item& seed) {
    FieldStartGrowResult result = FieldsManager::Instance().startGrowing(field.id, *seed.product);
    if (result == FieldStartGrowResult::NotEnoughResources) {
        askInstead([](GameScene& scene, CallbackSuccess callback) {
            scene.route<NotEnoughCrystalsToGrowRoute>().showRoute(callback);
        });
    }
    return result == FieldStartGrowResult::Success;
}

} // namespace game
