#pragma once

#include "game/scenes/widgets/state_layout.h"
#include "game/shops/flying_coins_pop_up.h"

namespace game {

class CandyButton;
class CandyLabel;

// The coins for a video that was watched. They fly to their counter; or the player watches another one first,
// which brings more.
class RewardedVideoPopUp final : public FlyingCoinsPopUp {
public:
    enum class ButtonsMode { Standart, NoMore };
    struct Params {
        int coinsReward = 0;
        int coinsForMore = 0; // for two videos; 0 when there is no other
    };

    static void describe(ComponentClass& c);
    // Calls back once, also when it can't open: whether he watches another video.
    static void createPopUp(GameScene& parent, Params params, CallbackSuccess closed);

private:
    void onStart() override;
    void onCollect();
    void onWatchMore();
    void onCoinsLanded(int stillFlying) override;

    Params params_;
    CallbackSuccess closed_;
    StateLayoutOf<ButtonsMode> stateLayout_;
    Ref<CandyLabel> coinsLabel_;
    Ref<CandyLabel> offerLabel_;
    Ref<CandyButton> buttonCollect_;
    Ref<CandyButton> buttonMore_;
};

} // namespace game
