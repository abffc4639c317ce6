#include "game/farm/factory/factory_product_ingredients.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "game/farm/barn/barn_manager.h"
#include "game/farm/builder_config.h"
#include "game/farm/rules_manager.h"

#include <fmt/format.h>

namespace game {

namespace {

constexpr Colour missing = Colour::fromBytes(192, 45, 19);
constexpr Colour held = Colour::fromBytes(139, 73, 31);

} // namespace

void FactoryProductIngredients::IngredientItem::describe(FieldList& f) {
    f.required("icon", &IngredientItem::icon);
    f.required("quantity", &IngredientItem::quantity);
}

void FactoryProductIngredients::describe(ComponentClass& c) {
    c.required("ingredientsItems", &FactoryProductIngredients::ingredientsItems_);
    c.required("ingredientsGrid", &FactoryProductIngredients::ingredientsGrid_);
    c.required("productTitleLabel", &FactoryProductIngredients::productTitleLabel_);
    c.required("timerLabel", &FactoryProductIngredients::timerLabel_);
    c.required("countLabel", &FactoryProductIngredients::countLabel_);
}

void FactoryProductIngredients::setProduct(const BarnProduct& product) {
    const BarnManager& barn = BarnManager::Instance();
    productTitleLabel_->setText(product.title());
    timerLabel_->setText(TimeFormatMS::formatTime(product.productionTime));
    countLabel_->setText(
        fmt::format("{} {}", Translation::_("You have:"), barn.getProductQuantity(product.id)));
    for (std::size_t index = 0; index < ingredientsItems_.size(); ++index) {
        const IngredientItem& item = ingredientsItems_[index];
        bool isNeeded = index < product.ingredients.size();
        item.icon->object().setActive(isNeeded);
        if (isNeeded) {
            const ProductQuantity& needed = product.ingredients[index];
            int quantity = barn.getProductQuantity(needed.productId);
            item.icon->setSprite(BarnProduct::getIcon(needed.productId));
            item.quantity->setText(fmt::format("{}/{}", quantity, needed.quantity));
            item.quantity->setColour(quantity < needed.quantity ? missing : held);
        }
    }
    ingredientsGrid_->reposition();
}

} // namespace game
