/*
 * Shows the time left for the selected field and sells the rest of it for crystals. The selection
 * in worldRenderer is the shared state: growingField reads it anew whenever it is needed, and
 * clearing it is how the widget ends itself. A click goes through the crystals route to
 * FieldsManager, or in tutorialMode straight to the lesson's speed-up.
 */
#include "game/farm/fields/field_speed_up_widget.h"

#include "engine/objects/field_kinds.h"
#include "game/analytics/analytics_manager.h"
#include "game/farm/animals/animal_speed_up_pop_up.h"
#include "game/farm/fields/field_building.h"
#include "game/farm/fields/fields_manager.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/rules.h"
#include "game/shops/buy_currency_routes.h"

namespace game {

void FieldSpeedUpWidget::describe(ComponentClass& c) {
    BuildingUI::describe(c);
    c.required("popupRendering", &FieldSpeedUpWidget::popupRendering_);
}

void FieldSpeedUpWidget::show() {
    popupRendering_->signalOnUpgradeClick.AddListener(
        bind(this, &FieldSpeedUpWidget::onSpeedUpClick));
    popupRendering_->signalOnTimeOut.AddListener(bind(this, &FieldSpeedUpWidget::deselectBuilding));
    defaultShowAnimation();
    refresh();
}

// Null when nothing is selected, when the selection isn't a field, or when its crop can't be sped
// up; callers must expect each of these.
FieldBuilding* FieldSpeedUpWidget::growingField() const {
    auto* field = dynamic_cast<FieldBuilding*>(worldRenderer->activeBuilding());
    return field && field->canSpeedUp() && field->growingProduct() ? field : nullptr;
}

void FieldSpeedUpWidget::refresh() {
    FieldBuilding* field = growingField();
    if (!field) {
        deselectBuilding();
        return;
    }
    const BarnProduct& crop = *field->growingProduct();
    popupRendering_->createSpeedUpPopUp({.productTitle = crop.title(),
                                         .production = field->production(),
                                         .freeMode = tutorialMode});
}

void FieldSpeedUpWidget::onSpeedUpClick(int crystals) {
    if (tutorialMode) {
        FieldsManager::Instance().tutorialSpeedUpAllFields();
    } else if (FieldBuilding* field = growingField()) {
        PurchaseReferer referer{RefererCategory::BuilderField, "BuilderField_SpeedUp"};
        // Buying crystals can take a while, so the field and its crop are looked at again before
        // paying. The production seen at the click must still be there, otherwise the price would
        // go to another crop. Usage is logged only if speedUpField answers with a product.
        auto finish = [=, field = Ref<FieldBuilding>(field),
                       seen = field->production()](bool hasCrystals) {
            if (hasCrystals && field && field->canSpeedUp() && field->production().isSameAs(seen) &&
                FieldsManager::Instance().speedUpField(field->id, crystals)) {
                AnalyticsManager::Instance().logInnerCurrencyUsage(
                    crystals, PaymentCurrency::Crystals, referer);
            }
        };
        EnsureEnoughCrystalsRoute::ensureEnough(crystals, referer, finish);
    }
    deselectBuilding();
}

void FieldSpeedUpWidget::deselectBuilding() {
    worldRenderer->setActiveBuilding(nullptr, BuildingUIType::None);
}

} // namespace game
