#pragma once

#include "engine/drawing/sprite.h"
#include "game/shops/flying_coins_pop_up.h"
#include "game/shops/payment_confirmation_info.h"

#include <memory>
#include <vector>

namespace engine {
class SpriteWidget;
}

namespace game {

class CandyButton;
class CandyLabel;
class GiftView;

// Tells what has come of a purchase. Coins fly to their counter before it closes.
class PurchasePopUp final : public FlyingCoinsPopUp {
public:
    static void describe(ComponentClass& c);

    enum class Status { Success, Fail };
    struct Params {
        Status status = Status::Success;
        PaymentConfirmationInfo info;
    };
    // Calls back when the player has seen it, however he closed it.
    static void createPopUp(GameScene& parent, Params params, CallbackVoid closed);

private:
    void onStart() override;
    void onContinue();

    Params params_;
    CallbackVoid closed_;
    // By PaymentConfirmationInfo::Icon.
    std::vector<std::shared_ptr<const Sprite>> purchaseIconSprites_;
    std::vector<std::shared_ptr<const Sprite>> purchaseStatusAllIcons_; // by Status
    Ref<SpriteWidget> purchaseIcon_;
    Ref<CandyLabel> purchaseLabel_;
    Ref<SpriteWidget> purchaseStatusIcon_;
    Ref<CandyLabel> purchaseStatusLabel_;
    Ref<GiftView> besides_;
    Ref<CandyButton> continueButton_;
    bool animationStarted_ = false;
};

} // namespace game
