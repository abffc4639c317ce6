/*
 * Ties a button to the rewarded videos: it looks available while it is enabled and there is a
 * video, and passes a click on through signalOnClick only if one can be shown now. It doesn't show
 * the video itself; that is up to whoever listens.
 */
#include "bootstrap/videos/rewarded_video_button.h"

#include "bootstrap/signals/merge_behavior_subjects.h"
#include "bootstrap/videos/rewarded_video.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/button.h"

#include <functional>

namespace bootstrap {

void RewardedVideoButton::describe(ComponentClass& c) {
    c.optional("onClick", &RewardedVideoButton::signalOnClick);
    c.optional("button", &RewardedVideoButton::button);
    c.check(&RewardedVideoButton::findFaults);
}

std::vector<std::string> RewardedVideoButton::findFaults() const {
    if (button || object().find<SkelderButton>()) {
        return {};
    }
    return {"needs a SkelderButton beside it, or the name of another one as its button"};
}

void RewardedVideoButton::onStart() {
    if (!button) {
        button = object().find<SkelderButton>();
    }
    button->signalOnClick().AddListener(bind(this, &RewardedVideoButton::onClick));
    // It takes clicks even without a video, so that onClick can tell the player why nothing comes.
    button->setIsEnabled(true);
    setAvailability(false);
}

void RewardedVideoButton::onUpdate() {
    IRewardedVideoManager* manager = RewardedVideoManager<>::Instance();
    // The manager may be initialised after this button has started, so each update looks for it
    // until it is there. canBeClicked_ then keeps this from subscribing twice.
    if (!canBeClicked_ && manager) {
        canBeClicked_ = MergeBehaviorSubjects::merge(isEnabled, manager->videoAvailability(),
                                                     std::logical_and<>());
        canBeClicked_->subscribe(object().findOrAdd<RootSubjectContext>(),
                                 bind(this, &RewardedVideoButton::setAvailability));
    }
}

void RewardedVideoButton::onClick() {
    IRewardedVideoManager* manager = RewardedVideoManager<>::Instance();
    if (!manager) {
        logError("RewardedVideo not enabled");
    } else if (!manager->isReadyToShow()) {
        // This comes before the look at isEnabled, so a disabled button shows the message as well;
        // with a video ready, it does nothing.
        manager->viewer().showNoVideoFillRateToast();
    } else if (isEnabled.value()) {
        signalOnClick.Invoke();
    }
}

void RewardedVideoButton::setButtonAlpha(float alpha) {
    if (Button* base = button->baseButton()) {
        // Both shades get the same alpha, or it would change when the pointer comes over the
        // button.
        base->normal.shade = base->hover.shade = Colour().withAlpha(alpha);
        base->updateLook();
    } else {
        button->widget()->setAlpha(alpha);
    }
}

} // namespace bootstrap
