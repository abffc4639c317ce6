#include "game/videos/rewarded_video_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/candy_label.h"

namespace game {

void RewardedVideoPopUp::describe(ComponentClass& c) {
    FlyingCoinsPopUp::describe(c);
    c.required("stateLayout", &RewardedVideoPopUp::stateLayout_);
    c.required("coinsLabel", &RewardedVideoPopUp::coinsLabel_);
    c.required("offerLabel", &RewardedVideoPopUp::offerLabel_);
    c.required("buttonCollect", &RewardedVideoPopUp::buttonCollect_);
    c.required("buttonMore", &RewardedVideoPopUp::buttonMore_);
}

void RewardedVideoPopUp::createPopUp(GameScene& parent, Params params, CallbackSuccess closed) {
    CallbackVoid taken = [closed] { closed(false); };
    openPopUp<RewardedVideoPopUp>(
        parent, "RewardedVideoPopUp",
        [=](RewardedVideoPopUp& popUp) {
            popUp.params_ = params;
            popUp.closed_ = closed;
            popUp.signalOnClose.AddOnce(taken);
        },
        taken);
}

void RewardedVideoPopUp::onStart() {
    FlyingCoinsPopUp::onStart();
    bool canWatchMore = params_.coinsForMore > 0;
    setTitle(Translation::_("Congratulations"));
    coinsLabel_->setText("+" + NumbersFormat::formatLongNumber(params_.coinsReward));
    offerLabel_->setText(Translation::_("Or watch one more, and get {coins} coins instead!",
                                        {{"coins", std::to_string(params_.coinsForMore)}}));
    stateLayout_.setState(canWatchMore ? ButtonsMode::Standart : ButtonsMode::NoMore);
    buttonCollect_->signalOnClick.AddListener(bind(this, &RewardedVideoPopUp::onCollect));
    buttonMore_->signalOnClick.AddListener(bind(this, &RewardedVideoPopUp::onWatchMore));
}

void RewardedVideoPopUp::onCollect() {
    stateLayout_.setState(ButtonsMode::NoMore);
    buttonCollect_->object().setActive(false);
    flyCoins(params_.coinsReward, 1.5f, bind(this, &RewardedVideoPopUp::hideInitiated));
}

void RewardedVideoPopUp::onWatchMore() {
    answer([this] { closed_(true); });
}

void RewardedVideoPopUp::onCoinsLanded(int stillFlying) {
    coinsLabel_->setText(NumbersFormat::formatLongNumber(stillFlying));
}

} // namespace game
