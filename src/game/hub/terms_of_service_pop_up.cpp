#include "game/hub/terms_of_service_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/device/application_package.h"
#include "framework/texts/translation.h"
#include "game/player/build_settings.h"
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
    // A build that names no page has nothing to open.
    labelTermsOfService_->object().setActive(!BuildSettings::get().termsOfUseUrl.empty());
    labelPrivacyPolicy_->object().setActive(!BuildSettings::get().privacyPolicyUrl.empty());
}

void TermsOfServicePopUp::onTermsClick() {
    IsPackageInstalled::openUrl(BuildSettings::get().termsOfUseUrl);
}

void TermsOfServicePopUp::onPrivacyClick() {
    IsPackageInstalled::openUrl(BuildSettings::get().privacyPolicyUrl);
}

} // namespace game
