#pragma once

#include "game/scenes/question.h"
#include "game/scenes/widgets/state_layout.h"
#include "game/videos/multiple_rewarded_video_manager.h"

#include <vector>

namespace game {

class BackwardTimer;
class SaleItemsView;

// How far the player is in the series of videos, and what the last one brings. Whether he watches the next.
class MultipleRewardedVideoPopUp final : public Question<MultipleRewardedVideoPopUp, bool> {
public:
    enum class PrizeIconMode { AlreadyHave = 1, DontHave };

    static void describe(ComponentClass& c);

private:
    using PopUpMode = MultipleRewardedVideoManager::PopUpMode;

    void onStart() override;
    void onTimeUp();
    void updateModeFromManager();
    void onWatchVideoClick() { answer(true); }

    StateLayoutOf<PopUpMode> stateLayout_;
    std::vector<StateLayoutOf<PrizeIconMode>> prizeIconStates_; // a video each
    Ref<ProgressBar> progressBar_;
    Ref<Label> percentsLabel_;
    Ref<SaleItemsView> lastIconPrizeItems_;
    Ref<BackwardTimer> timer_;
};

} // namespace game
