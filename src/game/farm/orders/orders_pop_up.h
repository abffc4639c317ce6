#pragma once

#include "engine/sound/sound_clip.h"
#include "game/farm/orders/one_order.h"
#include "game/farm/player_builder.h"
#include "game/scenes/question.h"
#include "game/scenes/widgets/state_layout.h"

#include <memory>
#include <optional>
#include <vector>

namespace game {

class BackwardTimer;
class OrdersOnePointer;
class OrdersOneProduct;

// The board with the customers' orders, and beside it what the chosen one wants. It answers the reward
// for the order that the player has sent.
//
// New orders come one after the other while the player looks at it. They are stored when the last one
// hangs there, or when he does something with an order; those that he didn't wait for are gone.
class OrdersPopUp final : public Question<OrdersPopUp, std::optional<PlayerOrderReward>> {
public:
    static void describe(ComponentClass& c);

    enum class OrderActiveStates { CanceledOrder, NormalOrder, NoOrderSelected };

private:
    void onStart() override;
    void onEnable() override;
    void onDisable() override;
    void onPopUpFullyVisible() override { createNewOrders(); }

    void eachSecond();
    std::vector<OneOrder> shownOrders() const;
    void refreshOrders();
    void refreshActiveOrder(const OneOrder* order);
    void setActivePointer(int orderId);
    int findOrderToBeginWith() const;
    Task<> createNewOrders();
    void storeNewOrders(); // that hang there by now

    void onSendButtonClick();
    void sendOrder(int orderId);
    void onDeleteButtonClick();
    void onSpeedUpButtonClick();

    int activePointerId_ = -1;
    int speedUpPrice_ = 0;            // as shown
    std::vector<OneOrder> newOrders_; // that aren't stored yet
    bool areOrdersComing_ = false;
    bool areMoreWanted_ = false; // when these have come

    std::vector<Ref<OrdersOnePointer>> pointers_; // by the order's place
    StateLayoutOf<OrderActiveStates> activeOrderStateLayout_;
    Ref<SpriteWidget> activeHeroPhoto_;
    Ref<Label> activeHeroNameLabel_;
    Ref<Label> activeHeroTextLabel_;
    std::vector<Ref<OrdersOneProduct>> productsList_;
    Ref<Grid> productsGrid_;
    Ref<Label> crystalsLabel_;
    Ref<Label> experienceLabel_;
    Ref<CandyButton> sendOrderButton_;
    Ref<GGButton> deleteOrderButton_;
    Ref<BackwardTimer> canceledOrderTimer_;
    Ref<CandyButton> speedUpButton_;
    Ref<UTweenManager> tween_;
    std::shared_ptr<const SoundClip> soundNewOrderPin_;
};

} // namespace game
