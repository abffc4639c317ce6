#include "game/wheel/daily_bonus_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/device/sound_manager.h"
#include "framework/texts/translation.h"
#include "framework/time/time_utils.h"
#include "game/ads/rewarded_video_viewer.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/pop_up_background.h"
#include "game/scenes/prize_flight.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/candy_label.h"
#include "game/shops/gift_view.h"
#include "game/wheel/daily_bonus_reward_action.h"
#include "game/wheel/wheel.h"

#include <fmt/format.h>

#include <utility>

namespace game {

namespace {

const char* messageFor(DailyBonusMode mode) {
    switch (mode) {
    case DailyBonusMode::RewardedVideo:
        return "Watch a short video and spin again for free!";
    case DailyBonusMode::RewardedVideoNoFill:
        return "Oops, the video is not available now. Come back later.";
    default:
        return "Visit daily and make one spin for free!";
    }
}

} // namespace

void DailyBonusPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("popUpZoneStateLayout", &DailyBonusPopUp::popUpZoneStateLayout_);
    c.required("gainBonusLayout", &DailyBonusPopUp::gainBonusLayout_);
    c.required("wheel", &DailyBonusPopUp::wheel_);
    c.required("prize", &DailyBonusPopUp::prize_);
    c.required("startButton", &DailyBonusPopUp::startButton_);
    c.required("getVideoBtn", &DailyBonusPopUp::getVideoBtn_);
    c.required("getNoVideoBtn", &DailyBonusPopUp::getNoVideoBtn_);
    c.required("claimButton", &DailyBonusPopUp::claimButton_);
    c.required("messageText", &DailyBonusPopUp::messageText_);
    c.required("soundOnPrize", &DailyBonusPopUp::soundOnPrize_);
}

void DailyBonusPopUp::init(const Params& params) {
    DailyBonusManager& bonus = DailyBonusManager::Instance();
    bonus.setDailyPopUpOpenLastTime(TimeUtilsMS::Now());
    wheel_->category = bonus.getDailyBonusSector();
    gift_ = DailyBonusManager::getSectorGift(wheel_->category);

    bool needsVideo = params.mode == DailyBonusMode::RewardedVideo;
    wheel_->skipClick = needsVideo;
    wheel_->setClickable(needsVideo || params.mode == DailyBonusMode::Simple);
    wheel_->signalOnSkipFirstClick.AddListener(bind(this, &DailyBonusPopUp::onWatchVideoClick));
    wheel_->signalOnAnimationStarted.AddListener(bind(this, &DailyBonusPopUp::onWheelStart));
    wheel_->signalOnWheelEnd.AddListener(bind(this, &DailyBonusPopUp::onWheelEnd));

    startButton_->signalOnClick.AddListener(bind(this, &DailyBonusPopUp::onStartClick));
    claimButton_->signalOnClick.AddListener(bind(this, &DailyBonusPopUp::onGetRewardClick));
    getVideoBtn_->signalOnClick.AddListener(bind(this, &DailyBonusPopUp::onWatchVideoClick));
    std::string counted = fmt::format("{} {}/{}", Translation::_("Start"), params.spinsUsed,
                                      DailyBonusRewardAction::MaxDailyBonusSpins);
    getVideoBtn_->setButtonText(counted);
    getNoVideoBtn_->setButtonText(counted);
    getNoVideoBtn_->setIsEnabled(false);

    messageText_->setText(Translation::_(messageFor(params.mode)));
    gainBonusLayout_.setState(params.mode);
    popUpZoneStateLayout_.setState(PopUpZoneState::Start);
}

void DailyBonusPopUp::onStartClick() { wheel_->startWheelAnimation(); }

void DailyBonusPopUp::onWatchVideoClick() {
    if (std::exchange(isVideoAsked_, true)) {
        return;
    }
    block();
    Ref<DailyBonusPopUp> self = this;
    RewardedVideoViewer::showVideoAndLoadNextRoute(
        RewardedVideoReferrer::DailyBonus,
        [self] {
            if (self) {
                self->give();
            }
        },
        [self](bool watched) {
            if (self && watched) {
                self->wheel_->skipClick = false;
                self->wheel_->startWheelAnimation();
            } else if (self) {
                self->answer(true);
            }
        });
}

void DailyBonusPopUp::give() {
    if (gift_ && !std::exchange(isGiven_, true)) {
        coins_ = PrizeFlight::over(*parentScene()).holdCounter(PrizeKind::Coins);
        DailyBonusManager::Instance().getDailyBonusReward(*gift_, isVideoAsked_);
    }
}

void DailyBonusPopUp::onWheelStart() {
    give();
    block();
    popUpZoneStateLayout_.setState(PopUpZoneState::OnlyWheel);
}

void DailyBonusPopUp::onWheelEnd() {
    popUpZoneStateLayout_.setState(PopUpZoneState::Prize);
    if (gift_) {
        prize_->show(*gift_);
        SoundManager::playEffect(soundOnPrize_);
    }
}

void DailyBonusPopUp::onGetRewardClick() {
    if (!hideStarted()) {
        prize_->flyHome(*parentScene());
        coins_.reset();
        answer(true);
    }
}

// Whoever has begun sees the end of it.
void DailyBonusPopUp::block() {
    hideOnBlackOverlayClick = false;
    popUpBackground->hideCloseButton();
}

} // namespace game
