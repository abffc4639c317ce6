#pragma once

#include "game/scenes/pop_up.h"
#include "game/scenes/widgets/state_layout.h"

namespace game {

class CandyButton;

// Shows the lives, and the ways to get more.
class LivesPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

    enum class Choice { Close, Refill, WatchVideo };
    static void createPopUp(GameScene& parent, Delegate<Choice> choice);

    enum class Mode { Full, Unlimited, NotFullVideo, NotFullNoVideo };
    static Mode getCurrentMode();

private:
    void onStart() override;
    void answerOn(const Ref<CandyButton>& button, Choice choice);

    Delegate<Choice> choice_;
    StateLayoutOf<Mode> stateLayout_;
    Ref<CandyButton> refillButton_;
    Ref<CandyButton> rewardButton_;
    // Without a use until the player has friends.
    Ref<CandyButton> askFriendsButton_;
    Ref<CandyButton> inviteFriendsButton_;
};

} // namespace game
