#pragma once

#include "game/scenes/question.h"

namespace game {

// Asks whether the player wants to log in to the social network.
class SocialLogInPopUp final : public Question<SocialLogInPopUp, bool> {
public:
    static void describe(ComponentClass& c);

private:
    void onLoginClick() { answer(true); }
    void onSkipClick() { answer(false); }
};

} // namespace game
