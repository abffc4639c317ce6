#pragma once

#include "bootstrap/ui/skelder_button.h"
#include "engine/objects/layout_event.h"
#include "framework/signals/subjects.h"

#include <memory>
#include <string>
#include <vector>

namespace bootstrap {

// Offers a rewarded video: dim while there is none, and a press then says so. Nothing can be offered
// before SkelderLoading::getRewardedVideoLoadingTask. It stands beside a SkelderButton:
//
//     "Button": {}, "SkelderButton": {}, "RewardedVideoButton": { "onClick": "gift.watchVideo" }
class RewardedVideoButton : public Component {
public:
    static void describe(ComponentClass& c);

    // The player may watch one now.
    LayoutEvent<> signalOnClick;
    // The game's own say. Without it the button is dim too, and its press does nothing.
    BehaviorSubject<bool> isEnabled{true};
    Ref<SkelderButton> button; // the one beside it, unless another is named

protected:
    virtual void setAvailability(bool isAvailable) { setButtonAlpha(isAvailable ? 1 : 0.7f); }

private:
    std::vector<std::string> findFaults() const;
    void onStart() override;
    void onUpdate() override;
    void onClick();
    void setButtonAlpha(float alpha);

    // None until there is a service that could show any.
    std::shared_ptr<IBehaviorSubjectReadonly<bool>> canBeClicked_;
};

} // namespace bootstrap
