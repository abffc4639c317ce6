#pragma once

#include "engine/frame/task.h"
#include "game/scenes/question.h"
#include "game/scenes/widgets/state_layout.h"

#include <memory>

namespace game {

class BackwardTimer;
class PiggyEventBar;
class PiggyView;

// Shows the player his piggy bank, and asks whether he wants to buy it. One that was paid for opens here,
// and its coins fly home.
class PiggyEventPopUp final : public Question<PiggyEventPopUp, bool> {
public:
    enum class Mode { InitialMode, CanBuyMode, FullMode, RewardMode };

    static void describe(ComponentClass& c);
    // It begins with what the player saw last time.
    void init(int coinsSeen) { coinsShown_ = coinsSeen; }

    static Mode getCurrentMode();

private:
    void onStart() override;
    void onPopUpFullyVisible() override;
    void onUpdate() override { showPrice(); } // the store may name it late
    void showOffer();
    void showPrice();
    void showCoins(int coins);
    Task<> fill();
    Task<> openBank();
    void collect();
    void onPurchaseClick();

    Mode mode_ = Mode::InitialMode;
    int coinsShown_ = 0;
    StateLayoutOf<Mode> stateLayout_;
    Ref<PiggyView> piggy_;
    Ref<PiggyEventBar> piggyEventBar_;
    Ref<BackwardTimer> timer_;
    Ref<Label> coinsLabel_;
    Ref<CandyLabel> text_;
    Ref<CandyButton> purchaseButton_;
    std::shared_ptr<const Sprite> coin_;
};

} // namespace game
