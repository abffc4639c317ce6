#include "game/videos/multiple_rewarded_video_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/progress_bar.h"
#include "framework/texts/translation.h"
#include "game/scenes/widgets/backward_timer.h"
#include "game/scenes/widgets/sale_items_view.h"
#include "game/shops/bonus_gift.h"
#include "game/videos/player_multiple_rewarded.h"

#include <fmt/format.h>

namespace game {

namespace {

MultipleRewardedVideoManager& manager() { return MultipleRewardedVideoManager::Instance(); }

} // namespace

void MultipleRewardedVideoPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("stateLayout", &MultipleRewardedVideoPopUp::stateLayout_);
    c.required("prizeIconStates", &MultipleRewardedVideoPopUp::prizeIconStates_);
    c.required("progressBar", &MultipleRewardedVideoPopUp::progressBar_);
    c.required("percentsLabel", &MultipleRewardedVideoPopUp::percentsLabel_);
    c.required("lastIconPrizeItems", &MultipleRewardedVideoPopUp::lastIconPrizeItems_);
    c.required("timer", &MultipleRewardedVideoPopUp::timer_);
    c.operation("onWatchVideoClick", &MultipleRewardedVideoPopUp::onWatchVideoClick);
}

void MultipleRewardedVideoPopUp::onStart() {
    setTitle(Translation::_("Win bonuses"));
    timer_->signalOnTimeUp.AddListener(bind(this, &MultipleRewardedVideoPopUp::onTimeUp));
    updateModeFromManager();
}

// A video doesn't run while this is open, so nobody loses a prize that he is about to get.
void MultipleRewardedVideoPopUp::onTimeUp() {
    if (!hideStarted()) {
        manager().resetIfNeeded();
        updateModeFromManager();
    }
}

void MultipleRewardedVideoPopUp::updateModeFromManager() {
    constexpr int last = PlayerMultipleRewarded::MaxVideoCount - 1;
    int watched = MultipleRewardedVideoManager::getCompletedVideosCount();
    for (std::size_t i = 0; i < prizeIconStates_.size(); ++i) {
        prizeIconStates_[i].setState(static_cast<int>(i) < watched ? PrizeIconMode::AlreadyHave
                                                                   : PrizeIconMode::DontHave);
    }
    progressBar_->setValue(static_cast<float>(watched) / PlayerMultipleRewarded::MaxVideoCount);
    percentsLabel_->setText(
        fmt::format("{}%", watched * 100 / PlayerMultipleRewarded::MaxVideoCount));
    lastIconPrizeItems_->init(manager().getRewardGiftByIndex(last));
    stateLayout_.setState(MultipleRewardedVideoManager::getPopUpMode());
    timer_->startTimer(MultipleRewardedVideoManager::getEndTime());
}

} // namespace game
