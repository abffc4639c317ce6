/*
 * Fills and places the card that tells about a seed while the player holds it. The owner calls
 * showFor again and again with the held icon or null; the texts are written when the icon changes,
 * the position is worked out on each call with a seed. Prices, times and levels come from the
 * product's rules, the amount in stock from BarnManager.
 */
#include "game/farm/fields/field_product_info.h"

#include "engine/drawing/camera.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "game/farm/barn/barn_manager.h"
#include "game/farm/map/product_draggable_icon.h"
#include "game/farm/rules.h"

#include <algorithm>
#include <utility>

namespace game {

void FieldProductInfo::describe(ComponentClass& c) {
    c.required("titleLable", &FieldProductInfo::titleLable_);
    c.required("timeLabel", &FieldProductInfo::timeLabel_);
    c.required("inBarnLabel", &FieldProductInfo::inBarnLabel_);
    c.required("priceLabel", &FieldProductInfo::priceLabel_);
    c.required("unlockedLevelLabel", &FieldProductInfo::unlockedLevelLabel_);
    c.required("stateLayout", &FieldProductInfo::stateLayout_);
    c.optional("positionOverIcon", &FieldProductInfo::positionOverIcon_);
}

// Hiding sets shown_ to null, so picking up the same seed again fills the card anew with the
// current amount in the barn. The position isn't cached, so the card follows an icon that scrolls.
void FieldProductInfo::showFor(const ProductDraggableIcon* seed) {
    if (seed && shown_ != seed) {
        setProduct(*seed->item().product, seed->item().isLocked);
    }
    shown_ = seed;
    object().setActive(seed != nullptr);
    if (seed) {
        Vec2 place = placeOver(seed->object(), *object().parent()) + positionOverIcon_;
        object().setLocalPosition({withinWindow(place.x), place.y});
    }
}

// A narrow one ends beside the last seed.
float FieldProductInfo::withinWindow(float x) const {
    const Panel& panel = *object().find<Panel>();
    Box window = boxIn(object().parent(), panel.object(), panel.box());
    float half = object().find<Widget>()->box().width() / 2;
    // Keeps both edges of the card within the panel. With a window from -300 to 300 and a card 200
    // wide, x = 280 becomes 200 and x = -290 becomes -200. The left limit is applied last, so it
    // wins when the card is wider than the window.
    return std::max(window.left + half, std::min(x, window.right - half));
}

void FieldProductInfo::setProduct(const BarnProduct& product, bool isLocked) {
    titleLable_->setText(product.title());
    timeLabel_->setText(TimeFormatMS::formatTime(product.productionTime));
    if (product.productionPrice > 0) {
        priceLabel_->setPrice(product.productionPrice);
    } else {
        priceLabel_->setText(Translation::_("Free"));
    }
    int inBarn = BarnManager::Instance().getProductQuantity(product.id);
    inBarnLabel_->setText(Translation::_("You have:") + " " + std::to_string(inBarn));
    unlockedLevelLabel_->setText(std::to_string(product.minLevel));
    stateLayout_.setState(isLocked ? Mode::LockedProduct : Mode::UnlockedProduct);
}

} // namespace game
