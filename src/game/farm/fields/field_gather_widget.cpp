#include "game/farm/fields/field_gather_widget.h"

#include "engine/drawing/sprite_library.h"
#include "game/farm/barn/barn_routes.h"
#include "game/farm/fields/field_building.h"
#include "game/farm/fields/fields_manager.h"

namespace game {

std::vector<FieldDragWidget::Item> FieldGatherWidget::items() const {
    return {{.icon = findSprite("products/sickle")}};
}

bool FieldGatherWidget::isFieldSuitableForAction(const FieldBuilding& field) const {
    return field.canGather();
}

bool FieldGatherWidget::performActionOnField(FieldBuilding& field, const Item&) {
    FieldsManager& fields = FieldsManager::Instance();
    if (!fields.isEnoughPlaceToCollect(field.id)) {
        askInstead([](GameScene& scene, CallbackSuccess callback) {
            scene.route<BarnIsFullRoute>().startFullBarnRoute(callback);
        });
        return false;
    }
    return fields.collectFromField(field.id) != nullptr;
}

} // namespace game
