#pragma once

#include "game/scenes/pop_up.h"
#include "game/scenes/widgets/state_layout.h"
#include "game/shops/payments_manager.h"

#include <vector>

namespace game {

class CoinsPopUpOneRow;
class GGButton;

// The shop for coins: first a few offers that suit the player, then all of them.
class CoinsPacksPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

    enum class ScrollViewState { ScrollView = 1, NoScrollView };
    // What the player has chosen, and from which list; nothing when he closed it.
    using Choice = Delegate<CoinsPurchasePtr, PaymentsManager::CoinsPopUpVariant>;
    static void createPopUp(GameScene& parent, Choice choice);

private:
    using Rows = std::vector<Ref<CoinsPopUpOneRow>>;

    void onStart() override;
    void showAllOffers();
    void onRowClick(CoinsPurchasePtr purchase);

    Choice choice_;
    PaymentsManager::CoinsPopUpVariant popUpVariant_ = PaymentsManager::CoinsPopUpVariant::Default;
    Rows coinsRowsNoScrollView_;
    Rows coinsRowsScrollView_;
    Rows coinspacksRowsNoScrollView_;
    Rows coinspacksRowsScrollView_;
    StateLayoutOf<ScrollViewState> scrollViewStateLayout_;
    Ref<GGButton> moreOffersButton_;
};

} // namespace game
