#pragma once

#include "game/scenes/pop_up.h"
#include "game/scenes/widgets/gg_button.h"

namespace game {

// A language to choose. The hub then opens anew, so that all texts change.
class OneLanguageButton final : public GGButton {
public:
    // Named by their codes.
    enum class Language { en, ru, de, es, pt, it, fr, ja, zh_CN };

    static void describe(ComponentClass& c);

    void onClick() override;

private:
    void onStart() override { showCheckMark(); }
    void showCheckMark();

    Ref<Object> checkMark_;
    Language languageToSet_ = Language::en;
};

// The pop-up with all of them.
class LanguageSettingPopUp final : public PopUp {};

} // namespace game
