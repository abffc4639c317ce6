#pragma once

#include "game/scenes/question.h"
#include "game/scenes/widgets/state_layout.h"

namespace game {

// Asks for the player's consent to the terms of service. There is no other way out.
class TermsOfServicePopUp final : public Question<TermsOfServicePopUp, bool> {
public:
    enum class Mode { Terms, Reconsider };

    static void describe(ComponentClass& c);

private:
    void onStart() override;
    void onAccept() { answer(true); }
    void onReject() { stateLayout_.setState(Mode::Reconsider); }
    void onReconsider() { stateLayout_.setState(Mode::Terms); }
    void onTermsClick();
    void onPrivacyClick();
    void read(const std::string& url, const char* ownText);

    StateLayoutOf<Mode> stateLayout_;
    Ref<CandyLabel> labelTermsOfService_;
    Ref<CandyLabel> labelPrivacyPolicy_;
};

} // namespace game
