/*
 * Shows the result of a purchase, as a success or a failure, with an icon, a label and a status
 * line or the extra goods of a pack. createPopUp() hands over the parameters and the callback,
 * onStart() turns them into what is seen, and onContinue() closes the pop-up, after a flight of
 * coins if coins were bought. The parameters must be in place before onStart() runs, since it
 * reads them just once.
 */
#include "game/shops/purchase_pop_up.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/candy_label.h"
#include "game/shops/currency_counters.h"
#include "game/shops/gift_view.h"

namespace game {

void PurchasePopUp::describe(ComponentClass& c) {
    // The fields of the base class are described first; the names below tie the parts of the
    // pop-up to the members.
    FlyingCoinsPopUp::describe(c);
    c.required("purchaseIconSprites", &PurchasePopUp::purchaseIconSprites_);
    c.required("purchaseStatusAllIcons", &PurchasePopUp::purchaseStatusAllIcons_);
    c.required("purchaseIcon", &PurchasePopUp::purchaseIcon_);
    c.required("purchaseLabel", &PurchasePopUp::purchaseLabel_);
    c.required("purchaseStatusIcon", &PurchasePopUp::purchaseStatusIcon_);
    c.required("purchaseStatusLabel", &PurchasePopUp::purchaseStatusLabel_);
    c.required("besides", &PurchasePopUp::besides_);
    c.required("continueButton", &PurchasePopUp::continueButton_);
}

void PurchasePopUp::createPopUp(GameScene& parent, Params params, CallbackVoid closed) {
    openPopUp<PurchasePopUp>(
        parent, "PurchasePopUp",
        [params = std::move(params), closed](PurchasePopUp& popUp) {
            // Copied and not moved: the lambda isn't mutable, so what it has captured is const.
            popUp.params_ = params;
            popUp.closed_ = closed;
            popUp.signalOnClose.AddOnce(closed);
        },
        closed);
}

void PurchasePopUp::onStart() {
    FlyingCoinsPopUp::onStart();
    bool isSuccess = params_.status == Status::Success;
    const PaymentConfirmationInfo& info = params_.info;
    const std::string& label = isSuccess ? info.successLabel : info.failLabel;
    setTitle(Translation::_(isSuccess ? "Purchase success!" : "Purchase failed!"));
    // The enum's number is the index, so the sprites must stand in the order of Icon. A missing
    // sprite makes at() throw.
    purchaseIcon_->setSprite(purchaseIconSprites_.at(static_cast<std::size_t>(info.icon)));
    purchaseLabel_->setText(
        label.empty() || label == "+0"
            ? "+0"
            : Translation::_(label,
                             {{"added_count", NumbersFormat::formatLongNumber(info.quantity)}}));
    purchaseStatusIcon_->setSprite(
        purchaseStatusAllIcons_.at(static_cast<std::size_t>(params_.status)));
    purchaseStatusLabel_->setText(
        Translation::_(isSuccess ? "Purchase successfully complited!" : "Nothing has been spent."));
    // Only a successful purchase can show extra goods; after a failure the status line has to
    // stay, as it says that nothing was spent.
    bool isPack =
        isSuccess && (!info.besides.boosters.empty() || info.besides.unlimitedLivesTime > 0);
    // The status and the extra goods exclude each other.
    purchaseStatusIcon_->object().setActive(!isPack);
    purchaseStatusLabel_->object().setActive(!isPack);
    if (isPack) { // the title has said the rest
        besides_->show(info.besides);
    }
    continueButton_->signalOnClick.AddListener(bind(this, &PurchasePopUp::onContinue));
}

void PurchasePopUp::onContinue() {
    CallbackVoid close = [this] { answer(closed_); };
    // The flag lets the coins fly only once: a second press during the flight goes to the other
    // branch and closes at once. So do failures and purchases with another icon than coins.
    if (params_.status == Status::Success && !animationStarted_ && !hideStarted() &&
        params_.info.icon == PaymentConfirmationInfo::Icon::Coins) {
        animationStarted_ = true;
        flyCoins(params_.info.quantity, 0.5f, close);
    } else {
        close();
    }
}

} // namespace game
