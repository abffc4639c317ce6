#include "game/scenes/messages/social_log_in_pop_up.h"

#include "engine/objects/field_kinds.h"

#include <utility>

namespace game {

void SocialLogInPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.operation("onLoginClick", &SocialLogInPopUp::onLoginClick);
    c.operation("onSkipClick", &SocialLogInPopUp::onSkipClick);
}

bool SocialLogInPopUp::createPopUp(GameScene& parent, Callback<SocialLogInPopUp> callback) {
    return openPopUp<SocialLogInPopUp>(parent, "SocialLogIn", std::move(callback));
}

void SocialLogInPopUp::onStart() {
    signalOnClose.AddListener(bind(this, &SocialLogInPopUp::onSkipClick));
}

} // namespace game
