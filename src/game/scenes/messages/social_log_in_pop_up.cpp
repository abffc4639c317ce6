#include "game/scenes/messages/social_log_in_pop_up.h"

#include "engine/objects/field_kinds.h"

namespace game {

void SocialLogInPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.operation("onLoginClick", &SocialLogInPopUp::onLoginClick);
    c.operation("onSkipClick", &SocialLogInPopUp::onSkipClick);
}

} // namespace game
