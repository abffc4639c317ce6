#pragma once

#include "game/scenes/pop_up.h"

namespace game {

// Offers to log in to the social network. However else it is closed, it was skipped.
class SocialLogInPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);
    static bool createPopUp(GameScene& parent, Callback<SocialLogInPopUp> callback);

    SignalVoid signalLogIn;
    SignalVoid signalSkip;

private:
    void onStart() override;
    void onLoginClick() { answer(signalLogIn.raising()); }
    void onSkipClick() { answer(signalSkip.raising()); }
};

} // namespace game
