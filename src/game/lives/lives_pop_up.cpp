#include "game/lives/lives_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/ads/rewarded_ads.h"
#include "framework/texts/translation.h"
#include "game/lives/life_manager.h"
#include "game/scenes/widgets/animation_pulse_big_small.h"
#include "game/scenes/widgets/candy_button.h"

namespace game {

void LivesPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("stateLayout", &LivesPopUp::stateLayout_);
    c.required("refillButton", &LivesPopUp::refillButton_);
    c.required("rewardButton", &LivesPopUp::rewardButton_);
    c.required("askFriendsButton", &LivesPopUp::askFriendsButton_);
    c.required("inviteFriendsButton", &LivesPopUp::inviteFriendsButton_);
}

void LivesPopUp::createPopUp(GameScene& parent, Delegate<Choice> choice) {
    ask<LivesPopUp>(
        parent, [choice](LivesPopUp& popUp) { popUp.choice_ = choice; },
        [choice] { choice(Choice::Close); });
}

LivesPopUp::Mode LivesPopUp::getCurrentMode() {
    const LifeManager& lives = LifeManager::Instance();
    if (lives.isUnlimitedLives()) {
        return Mode::Unlimited;
    }
    if (lives.isFullLife()) {
        return Mode::Full;
    }
    return RewardedAds::Instance().canShowRewarded() ? Mode::NotFullVideo : Mode::NotFullNoVideo;
}

void LivesPopUp::onStart() {
    Mode mode = getCurrentMode();
    bool hasAll = mode == Mode::Full || mode == Mode::Unlimited;
    setTitle(Translation::_(hasAll ? "Lives" : "Get more lives"));
    stateLayout_.setState(mode);
    refillButton_->setCoinsQuantity(LifeManager::Instance().refillLivesProduct().coinsPrice);
    refillButton_->object().findOrAdd<AnimationPulseBigSmall>();
    answerOn(refillButton_, Choice::Refill);
    answerOn(rewardButton_, Choice::WatchVideo);
}

void LivesPopUp::answerOn(const Ref<CandyButton>& button, Choice choice) {
    button->signalOnClick.AddListener(
        [this, choice] { answer([this, choice] { choice_(choice); }); });
}

} // namespace game
