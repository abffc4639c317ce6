/*
 * Opens and closes the settings box by shrinking the cog while the box grows, and the other way
 * round. isOpen_ says which of the two is wanted, even while they still move, and blocked_ counts
 * who keeps the cog disabled. Both ways begin with stopMoving, so a new animation takes over from
 * wherever the last one was.
 */
#include "game/level/settings_panel.h"

#include "engine/objects/field_kinds.h"
#include "game/scenes/widgets/gg_button.h"

#include <algorithm>
#include <utility>

namespace game {

namespace {

constexpr float growSeconds = 0.4f;
constexpr float waitSeconds = 0.3f; // until the box or the cog has nearly gone

} // namespace

void SettingsPanel::describe(ComponentClass& c) {
    c.required("tween", &SettingsPanel::tween_);
    c.required("hiddenPart", &SettingsPanel::hiddenPart_);
    c.required("openButtonTweenable", &SettingsPanel::openButtonTweenable_);
    c.required("openButton", &SettingsPanel::openButton_);
    c.required("closeButton", &SettingsPanel::closeButton_);
    c.optional("quitButton", &SettingsPanel::quitButton_);
    c.operation("showOpenSettingPanel", &SettingsPanel::showOpenSettingPanel);
    c.operation("hideSettingsPanel", &SettingsPanel::hideSettingsPanel);
}

void SettingsPanel::onStart() {
    // Only transparent until the first opening, which sets alpha to 1; from then on a scale of 0
    // hides the box.
    hiddenPart_->setAlphaWidget(0);
    openButton_->signalOnClick.AddListener(bind(this, &SettingsPanel::showOpenSettingPanel));
    closeButton_->signalOnClick.AddListener(bind(this, &SettingsPanel::hideSettingsPanel));
    if (quitButton_) {
        ExtendEvent::AddListener(quitButton_->signalOnClick, signalLeaveLevelClick);
    }
}

// A move on the board closes it while it still opens.
void SettingsPanel::stopMoving() {
    // Also drops the CallFunc that hideSettingsPanel has queued, which would otherwise enable the
    // cog after the box has been opened again.
    tween_->stopAllActions(hiddenPart_);
    tween_->stopAllActions(openButtonTweenable_);
}

void SettingsPanel::showOpenSettingPanel() {
    isOpen_ = true;
    stopMoving();
    openButton_->setIsEnabled(false);
    closeButton_->setIsEnabled(true);
    hiddenPart_->object().setActive(true);
    hiddenPart_->setAlphaWidget(1);
    hiddenPart_->setScale({0, 0});
    tween_->runAction(
        hiddenPart_,
        DelayTime(waitSeconds)->then(Ease(Easing::EaseOutBack(), ScaleTo(growSeconds, 1))));
    tween_->runAction(openButtonTweenable_, Ease(Easing::EaseInBack(), ScaleTo(growSeconds, 0)));
}

void SettingsPanel::hideSettingsPanel() {
    // Closing a closed box does nothing, so callers needn't ask first and a second call doesn't
    // restart the animation.
    if (!std::exchange(isOpen_, false)) {
        return;
    }
    stopMoving();
    openButton_->setIsEnabled(false);
    closeButton_->setIsEnabled(false);
    // The cog starts after 0.3 seconds and is full-sized at 0.7. blocked_ is read only then, so a
    // block that came during the movement still counts.
    tween_->runAction(openButtonTweenable_,
                      DelayTime(waitSeconds)
                          ->then(Ease(Easing::EaseOutBack(), ScaleTo(growSeconds, 1)))
                          ->then(CallFunc([this] { openButton_->setIsEnabled(blocked_ == 0); })));
    tween_->runAction(hiddenPart_, Ease(Easing::EaseInBack(), ScaleTo(growSeconds, 0)));
}

void SettingsPanel::blockPanel() {
    ++blocked_;
    openButton_->setIsEnabled(false);
}

void SettingsPanel::unBlockPanel() {
    // After two blocks and one release the count is 1 and the cog stays disabled. A surplus
    // release stops at 0 and can't cancel a later block.
    blocked_ = std::max(blocked_ - 1, 0);
    openButton_->setIsEnabled(blocked_ == 0);
}

} // namespace game
