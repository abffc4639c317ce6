/*
 * Registers the factory's pop-up, its piece items and its ingredients display as components with
 * the engine.
 */
#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/farm/factory/factory_piece_item.h"
#include "game/farm/factory/factory_pop_up.h"
#include "game/farm/factory/factory_product_ingredients.h"

namespace game {

void registerFactoryComponents() {
    registerComponents<FactoryPopUp, FactoryPieceItem, FactoryProductIngredients>();
}

} // namespace game
