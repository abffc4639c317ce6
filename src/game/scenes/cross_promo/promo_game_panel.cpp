#include "game/scenes/cross_promo/promo_game_panel.h"

#include "engine/objects/field_kinds.h"
#include "game/player/api.h"
#include "game/scenes/cross_promo/cross_promo_viewer.h"

#include <utility>

namespace game {

void PromoGamePanel::describe(ComponentClass& c) {
    c.required("oneItemPrefab", &PromoGamePanel::oneItemPrefab_);
    c.required("itemList", &PromoGamePanel::itemList_);
    c.required("scroll", &PromoGamePanel::scroll_);
}

void PromoGamePanel::buildGamesList(const std::vector<PromoGamePtr>& games) {
    for (bool isInstalled : {false, true}) {
        for (const PromoGamePtr& game : games) {
            if (IsPackageInstalled::isPackageInstalled(game->package) == isInstalled) {
                oneItemPrefab_.create<CrossPromoViewer>(&itemList_->object()).init(game);
            }
        }
    }
    itemList_->reposition();
    scroll_->resetPosition();
}

void PromoGamePanel::createPromoPanel() {
    if (!std::exchange(isBuilt_, true)) {
        buildGamesList(Api::Instance().promoGames().getAllPromos());
    }
    scroll_->resetPosition();
}

} // namespace game
