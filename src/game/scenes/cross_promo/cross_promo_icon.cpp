#include "game/scenes/cross_promo/cross_promo_icon.h"

#include "engine/objects/field_kinds.h"
#include "game/scenes/cross_promo/cross_promo_route.h"

namespace game {

void CrossPromoIcon::describe(ComponentClass& c) {
    c.required("promoIconLayout", &CrossPromoIcon::promoIconLayout_);
}

void CrossPromoIcon::onEnable() {
    promoIconLayout_.setState(CrossPromoRoute::isContainsConcretePromo("frennick")
                                  ? PromoType::Frennick
                                  : PromoType::Standard);
}

} // namespace game
