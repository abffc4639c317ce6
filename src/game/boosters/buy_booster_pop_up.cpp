/*
 * Fills a pop-up with a booster's title, text and icon, and offers the second pack of its price
 * list. init() has to choose the booster before onStart() reads it. A click on the price answers
 * the question with that product.
 */
#include "game/boosters/buy_booster_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/sprite_widget.h"
#include "engine/values/enum_names.h"
#include "engine/values/log.h"
#include "game/assets/global_icon_storage.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/candy_label.h"

namespace game {

void BuyBoosterPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("boosterIcon", &BuyBoosterPopUp::boosterIcon_);
    c.required("priceButton", &BuyBoosterPopUp::priceButton_);
    c.required("boosterDecription", &BuyBoosterPopUp::boosterDecription_);
    c.optional("boosterQuantity", &BuyBoosterPopUp::boosterQuantity_);
}

void BuyBoosterPopUp::onStart() {
    BoosterInfo info = ProductId_Inner::getBoosterInfo(booster_);
    setTitle(info.title);
    boosterDecription_->setText(info.description);
    boosterIcon_->setSprite(GlobalIconStorage::Instance().boosterIcons.getIcon(enumName(booster_)));

    std::vector<BoosterPurchase> packs = BoosterManager::Instance().getBoosterPrice(booster_);
    // The offer is packs[1], so one pack isn't enough. The description is already filled in by
    // then, and the button is switched off as there is nothing to answer with.
    if (packs.size() < 2) {
        logError("Open booster popup failed: " + std::string(enumName(booster_)));
        priceButton_->setIsEnabled(false);
        return;
    }
    const BoosterPurchase& pack = packs[1];
    priceButton_->setCoinsQuantity(pack.product.coinsPrice);
    if (boosterQuantity_) {
        boosterQuantity_->setText("×" + std::to_string(pack.boosterQuantity));
    }
    // The product is copied into the listener, since packs is gone when the click comes.
    priceButton_->signalOnClick.AddListener([this, product = pack.product] { answer(product); });
}

} // namespace game
