#include "game/hub/language_setting_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/values/enum_names.h"
#include "framework/texts/translation.h"
#include "game/hub/choose_level_scene.h"
#include "game/scenes/loading_scene.h"

namespace game {

void OneLanguageButton::describe(ComponentClass& c) {
    GGButton::describe(c);
    c.required("checkMark", &OneLanguageButton::checkMark_);
    c.required("languageToSet", &OneLanguageButton::languageToSet_);
}

void OneLanguageButton::showCheckMark() {
    checkMark_->setActive(Translation::language() == enumName(languageToSet_));
}

void OneLanguageButton::onClick() {
    GGButton::onClick();
    Translation::saveLanguage(std::string(enumName(languageToSet_)));
    Translation::resetLanguage();
    for (auto* button : object().parent()->findAllInChildren<OneLanguageButton>()) {
        button->showCheckMark();
    }
    LoadingScene::executeLoadingTaskInteractive(ChooseLevelScene::getLoadingTask());
}

} // namespace game
