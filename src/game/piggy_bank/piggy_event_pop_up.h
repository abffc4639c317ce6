#pragma once

#include "engine/frame/task.h"
#include "game/scenes/widgets/state_layout.h"
#include "game/shops/flying_coins_pop_up.h"

namespace game {

class BackwardTimer;
class PiggyEventBar;
class PiggyView;

// Shows the player his piggy bank, and asks whether he wants to buy it. One that was paid for opens here,
// and its coins fly to their counter.
class PiggyEventPopUp final : public FlyingCoinsPopUp {
public:
    enum class Mode { InitialMode, CanBuyMode, FullMode, RewardMode };

    static void describe(ComponentClass& c);
    // It begins with what the player saw last time. Calls back once, also when it can't open: whether he
    // wants to buy it.
    static void createPopUp(GameScene& parent, int coinsSeen, CallbackSuccess closed);

    static Mode getCurrentMode();

private:
    void onStart() override;
    void onPopUpFullyVisible() override;
    void onUpdate() override { showPrice(); } // the store may name it late
    void showOffer();
    void showPrice();
    void showCoins(int coins);
    void showNumber(int coins);
    Task<> fill();
    Task<> openBank();
    void onCoinsLanded(int stillFlying) override { showNumber(stillFlying); }
    void onPurchaseClick();

    Mode mode_ = Mode::InitialMode;
    CallbackSuccess closed_;
    int coinsShown_ = 0;
    StateLayoutOf<Mode> stateLayout_;
    Ref<PiggyView> piggy_;
    Ref<PiggyEventBar> piggyEventBar_;
    Ref<BackwardTimer> timer_;
    Ref<Label> coinsLabel_;
    Ref<CandyLabel> text_;
    Ref<CandyButton> purchaseButton_;
};

} // namespace game
