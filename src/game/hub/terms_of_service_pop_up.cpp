#include "game/hub/terms_of_service_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/device/application_package.h"
#include "framework/texts/translation.h"
#include "game/player/build_settings.h"
#include "game/scenes/messages/message_pop_up.h"
#include "game/scenes/widgets/candy_label.h"

namespace game {

void TermsOfServicePopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("stateLayout", &TermsOfServicePopUp::stateLayout_);
    c.required("labelTermsOfService", &TermsOfServicePopUp::labelTermsOfService_);
    c.required("labelPrivacyPolicy", &TermsOfServicePopUp::labelPrivacyPolicy_);
    c.operation("onAccept", &TermsOfServicePopUp::onAccept);
    c.operation("onReject", &TermsOfServicePopUp::onReject);
    c.operation("onReconsider", &TermsOfServicePopUp::onReconsider);
    c.operation("onTermsClick", &TermsOfServicePopUp::onTermsClick);
    c.operation("onPrivacyClick", &TermsOfServicePopUp::onPrivacyClick);
}

void TermsOfServicePopUp::onStart() {
    stateLayout_.setState(Mode::Terms);
    labelTermsOfService_->setText("[u]" + Translation::_("Terms of Service") + "[/u]");
    labelPrivacyPolicy_->setText("[u]" + Translation::_("Privacy Policy") + "[/u]");
}

void TermsOfServicePopUp::onTermsClick() { read(BuildSettings::get().termsOfUseUrl, "TermsPopUp"); }

void TermsOfServicePopUp::onPrivacyClick() {
    read(BuildSettings::get().privacyPolicyUrl, "PrivacyPopUp");
}

// A build that names no page has the text in the game.
void TermsOfServicePopUp::read(const std::string& url, const char* ownText) {
    if (url.empty()) {
        MessagePopUp::createPopUp(*parentScene(), ownText, {});
    } else {
        IsPackageInstalled::openUrl(url);
    }
}

} // namespace game
