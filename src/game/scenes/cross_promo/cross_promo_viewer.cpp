#include "game/scenes/cross_promo/cross_promo_viewer.h"

#include "engine/objects/field_kinds.h"

#include <utility>

namespace game {

void CrossPromoViewer::describe(ComponentClass& c) {
    c.required("background", &CrossPromoViewer::background_);
    c.required("icon", &CrossPromoViewer::icon_);
    c.operation("onPlayClick", &CrossPromoViewer::onPlayClick);
}

void CrossPromoViewer::init(PromoGamePtr game) {
    game_ = std::move(game);
    background_->setSpriteUrl(game_->bigIcon.value_or(""));
    icon_->setSpriteUrl(game_->smallIcon.value_or(""));
}

void CrossPromoViewer::onPlayClick() {
    IsPackageInstalled::openPackageOrInstall("tillowmere.Promo-List", game_->package);
}

} // namespace game
