#pragma once

#include "engine/sound/sound_clip.h"
#include "engine/values/claims.h"
#include "game/scenes/question.h"
#include "game/scenes/widgets/state_layout.h"
#include "game/shops/bonus_gift.h"
#include "game/wheel/daily_bonus_manager.h"

#include <memory>
#include <optional>

namespace game {

class GiftView;
class Wheel;

// One spin of the wheel, and what it brings. The prize is drawn before the player touches the wheel, and is his
// as soon as it turns: whoever closes the window over a poor one can't spin again. Answers whether there may
// be another spin.
class DailyBonusPopUp final : public Question<DailyBonusPopUp, bool> {
public:
    static void describe(ComponentClass& c);

    enum class PopUpZoneState { Start, OnlyWheel, Prize };
    struct Params {
        DailyBonusMode mode;
        int spinsUsed;
    };
    void init(const Params& params);

private:
    void onStartClick();
    void onWatchVideoClick();
    void give();
    void onWheelStart();
    void onWheelEnd();
    void onGetRewardClick();
    void block();

    StateLayoutOf<PopUpZoneState> popUpZoneStateLayout_;
    StateLayoutOf<DailyBonusMode> gainBonusLayout_;
    Ref<Wheel> wheel_;
    Ref<GiftView> prize_;
    Ref<CandyButton> startButton_;
    Ref<CandyButton> getVideoBtn_;
    Ref<CandyButton> getNoVideoBtn_;
    Ref<CandyButton> claimButton_;
    Ref<CandyLabel> messageText_;
    std::shared_ptr<const SoundClip> soundOnPrize_;
    std::optional<BonusGift> gift_;
    Claim coins_; // the scene's counter, until they fly there
    bool isVideoAsked_ = false;
    bool isGiven_ = false;
};

} // namespace game
