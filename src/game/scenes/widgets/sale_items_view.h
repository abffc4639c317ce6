#pragma once

#include "game/scenes/widgets/pop_up_purchase_item.h"
#include "game/shops/fwd.h"

#include <string>
#include <vector>

namespace game {

// What a gift or a pack of the price list contains, as a row of up to four things.
class SaleItemsView final : public Component {
public:
    enum class PurchaseCountState { One = 1, Two, Three, Four };

    static void describe(ComponentClass& c);

    void init(const BonusGift& gift);
    void init(std::string purchaseId);
    void init(std::string purchaseId, std::string coinsIcon, std::string ulivesIcon);
    void initDesign();

private:
    std::vector<PopUpPurchaseItem::Item> getItemsList(const BonusGift& gift) const;

    bool ignoreCoins_ = false;
    StateLayoutOf<PurchaseCountState> purchaseCountStateLayout_;
    std::vector<Ref<PopUpPurchaseItem>> purchaseItems_;
    std::string purchaseId_;
    std::string coinsIcon_;
    std::string ulivesIcon_;
};

} // namespace game
