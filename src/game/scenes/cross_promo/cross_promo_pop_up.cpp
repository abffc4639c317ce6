#include "game/scenes/cross_promo/cross_promo_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/values/random.h"

#include <utility>

namespace game {

void CrossPromoPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("list", &CrossPromoPopUp::list_);
}

void CustomCrossPromoPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("views", &CustomCrossPromoPopUp::views_);
    c.operation("onPlayClick", &CustomCrossPromoPopUp::onPlayClick);
}

void CustomCrossPromoPopUp::init(PromoGamePtr game) {
    game_ = std::move(game);
    Ref<Object> shown = URandom::getArrayRandomElement(views_);
    for (const Ref<Object>& view : views_) {
        view->setActive(view == shown);
    }
}

void CustomCrossPromoPopUp::onPlayClick() {
    IsPackageInstalled::openPackageOrInstall("tillowmere.PopUp", game_->package);
}

} // namespace game
