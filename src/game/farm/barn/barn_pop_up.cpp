#include "game/farm/barn/barn_pop_up.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/scroll_view.h"
#include "framework/device/sound_manager.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "framework/tweens/tween_manager.h"
#include "game/farm/barn/barn_product_item.h"
#include "game/farm/barn/barn_routes.h"
#include "game/scenes/prize_flight.h"
#include "game/scenes/widgets/candy_button.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace game {

void BarnPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("productPrefab", &BarnPopUp::productPrefab_);
    c.required("barnTable", &BarnPopUp::barnTable_);
    c.required("scrollView", &BarnPopUp::scrollView_);
    c.required("emptyNote", &BarnPopUp::emptyNote_);
    c.required("upgrateButton", &BarnPopUp::upgrateButton_);
    c.required("capacity", &BarnPopUp::capacity_);
    c.required("filling", &BarnPopUp::filling_);
    c.required("crystals", &BarnPopUp::crystals_);
    c.optional("soundOnUpgrade", &BarnPopUp::soundOnUpgrade_);
}

void BarnPopUp::onStart() {
    setTitle(Translation::_("Barn"));
    upgrateButton_->signalOnClick.AddListener(bind(this, &BarnPopUp::onUpgradeClick));
    refreshBarn();
}

void BarnPopUp::refreshBarn() {
    initBarnContent();
    const BarnManager& barn = BarnManager::Instance();
    int capacity = barn.getBarnCapacity();
    if (int before = std::exchange(lastBarnCapacity_, capacity); before > 0 && before != capacity) {
        celebrateUpgrade();
    }
    std::int64_t held = barn.getBarnTotalProducts();
    emptyNote_->setActive(held == 0);
    capacity_->setText(fmt::format("{}/{}", held, capacity));
    filling_->setValue(
        std::min(static_cast<float>(held) / static_cast<float>(std::max(capacity, 1)), 1.0f));
    upgrateButton_->object().setActive(barn.getBarnUpgradeInfo() && !isUpgradeForbidden_);
}

void BarnPopUp::forbidUpgrade() {
    isUpgradeForbidden_ = true;
    upgrateButton_->object().setActive(false);
}

// The new number hops.
void BarnPopUp::celebrateUpgrade() {
    SoundManager::playEffect(soundOnUpgrade_);
    auto& number = capacity_->object().findOrAdd<UTweenable>();
    Vec2 place = number.getPosition();
    auto hop = [&](float height, float time) {
        return Ease(Easing::EaseOut(), MoveTo(time, place + Vec2{0, height}))
            ->then(Ease(Easing::EaseIn(), MoveTo(time, place)));
    };
    object().findOrAdd<UTweenManager>().runAction(&number, hop(40, 0.18f)->then(hop(16, 0.12f)));
}

void BarnPopUp::initBarnContent() {
    for (Object* old : barnTable_->shownChildren()) {
        old->destroy();
    }
    for (const BarnProductQuantity& held : BarnManager::Instance().getProductsInBarn()) {
        BarnProductItem& item = productPrefab_.create<BarnProductItem>(&barnTable_->object());
        item.showProduct(held);
        item.signalOnClick.AddListener(
            [this, &item, product = held.product] { onProductClick(*product, item); });
    }
    barnTable_->reposition();
    scrollView_->resetPosition();
}

void BarnPopUp::onProductClick(const BarnProduct& product, const BarnProductItem& item) {
    if (hideStarted()) {
        return;
    }
    auto flyCrystals = [self = Ref<BarnPopUp>(this),
                        item = Ref<const Object>(&item.object())](int crystals) {
        if (self && item) {
            PrizeFlight::over(*self->parentScene())
                .flyTo(*self->crystals_, *item,
                       {PrizeKind::Crystals, findSprite("icons/crystal"),
                        "+" + NumbersFormat::formatLongNumber(crystals)});
        }
    };
    parentScene()->route<SellBarnProductRoute>().sellBarnProduct(
        product,
        [self = Ref<BarnPopUp>(this)](bool) {
            if (self) {
                self->refreshBarn();
            }
        },
        flyCrystals);
}

void BarnPopUp::onUpgradeClick() {
    if (!hideStarted()) {
        parentScene()->route<UpgradeBarnRoute>().startUpgradeBarnRoute(
            [self = Ref<BarnPopUp>(this)](bool) {
                if (self) {
                    self->refreshBarn();
                }
            });
    }
}

} // namespace game
