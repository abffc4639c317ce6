/*
 * Fills the view of one item in either of two designs: it chooses the icon, writes the amount into
 * the label for that design and kind, and sets the layout's state. The item is kept, so that
 * others can ask for it later.
 */
#include "game/scenes/widgets/pop_up_purchase_item.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/time_format.h"
#include "game/assets/global_icon_storage.h"
#include "game/scenes/widgets/candy_label.h"

namespace game {

void PopUpPurchaseItem::describe(ComponentClass& c) {
    c.optional("isNewDesign", &PopUpPurchaseItem::isNewDesign_);
    c.required("purchaseModeStateLayout", &PopUpPurchaseItem::purchaseModeStateLayout_);
    c.required("iconSprite", &PopUpPurchaseItem::iconSprite_);
    c.optional("quantity", &PopUpPurchaseItem::quantity_);
    c.optional("boostersQuantity", &PopUpPurchaseItem::boostersQuantity_);
    c.optional("livesQuantity", &PopUpPurchaseItem::livesQuantity_);
}

void PopUpPurchaseItem::init(const Item& item) {
    item_ = item;
    bool isBooster = item.state == PurchaseModeState::Booster;
    bool isLives = item.state == PurchaseModeState::Lives;
    if (!isNewDesign_ || isBooster) {
        setIconSprite(iconOf(item));
    }
    // For lives the quantity is a duration, so 3600000 is formatted as a time and not as a count.
    std::string amount = isLives ? TimeFormatMS::formatTimeSingleComponent(item.quantity)
                                 : NumbersFormat::formatLongNumber(item.quantity);
    // A count of 3 reads ×3 in the old design. A time gets no such sign, and neither does a count
    // in the new design.
    if (!isNewDesign_ && !isLives) {
        amount = "×" + amount;
    }
    // The old design has one label for all kinds, the new one chooses by kind. Labels are optional
    // in the layout, so one that isn't there is passed over.
    Ref<CandyLabel> label = !isNewDesign_ ? quantity_
                            : isBooster   ? boostersQuantity_
                            : isLives     ? livesQuantity_
                                          : nullptr;
    if (label) {
        label->setText(amount);
    }
    purchaseModeStateLayout_.setState(item.state);
}

std::shared_ptr<const Sprite> PopUpPurchaseItem::iconOf(const Item& item) {
    const GlobalIconStorage& icons = GlobalIconStorage::Instance();
    switch (item.state) {
    case PurchaseModeState::Booster:
        // A booster is looked up by the name of its enum member, and its iconName is ignored.
        return icons.boosterIcons.getIcon(enumName(item.boosterId));
    case PurchaseModeState::Coins:
        return icons.coinsStorage.getIcon(item.iconName);
    // Of the three kinds, only lives are left for this case.
    default:
        return icons.livesStorage.getIcon(item.iconName);
    }
}

void PopUpPurchaseItem::setIconSprite(const std::shared_ptr<const Sprite>& sprite) {
    // A null sprite leaves the present picture where it is and doesn't blank the item.
    if (sprite && iconSprite_) {
        iconSprite_->setSprite(sprite);
    }
}

} // namespace game
